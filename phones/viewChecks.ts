import type { Component } from 'react';
import type { TextInputProps, ViewProps } from 'react-native';
import { isModalClosing, os, phone } from './mockedSystem.ts';

type Props = Omit<ViewProps, 'onStartShouldSetResponder'> & {
  onStartShouldSetResponder?: () => boolean;
  newSource?: { uri?: string };
  stackPresentation?: string;
};
type View = { type: string; props: Props; children: View[]; parent: View | null };

/** What React asks of whoever draws for it. */
type HostConfig = {
  finalizeInitialChildren: () => boolean;
  commitMount: (view: View) => void;
  commitUpdate: (view: View, type: string, before: Props, after: Props, source: object) => void;
  removeChild: (parent: View, view: View) => void;
};

/** Complains when the app treats a view as phones can't bear. To be called before React draws anything. */
export function installViewChecks() {
  jest.doMock('react-reconciler', () => (hostConfig: HostConfig) => {
    const watched: HostConfig = {
      ...hostConfig,
      finalizeInitialChildren: () => true,
      commitMount(view) {
        if (os === 'android') checkTouchHandling(view);
      },
      commitUpdate(view, type, before, after, source) {
        hostConfig.commitUpdate(view, type, before, after, source);
        if (os === 'android' && type === 'View') checkFlattening(view, before);
        if (type === 'RNCWebView') checkWebView(after, before);
      },
      removeChild(parent, view) {
        hostConfig.removeChild(parent, view);
        if (view.props?.stackPresentation === 'transparentModal') phone.modalClosedAt = Date.now();
      },
    };
    return jest.requireActual('react-reconciler')(watched);
  });
  if (os === 'android') installFocusChecks();
}

/** With the places in the app's code that the view comes from. */
function warn(fault: string, calls = '') {
  const { captureOwnerStack } = jest.requireActual<typeof import('react')>('react');
  const places = `${calls}${captureOwnerStack()}`.match(/at .+\/(App|kovaline)\/.+/g) ?? [];
  console.warn([fault, ...places.slice(0, 3)].join('\n  '));
}

/**
 * Android leaves out a view without a look of its own, and puts what stands in it into the view around. When that
 * changes, all of it is taken off and put back: films stop, maps and pages are built anew. `collapsable={false}`
 * keeps a view for good.
 */
function checkFlattening({ props, children }: View, before: Props) {
  if (children.length > 0 && isNeverFlattened(before) !== isNeverFlattened(props)) {
    warn('Android takes off what stands in a view, and puts it back');
  }
}

function isNeverFlattened({ style, ...view }: Props): boolean {
  const look = getStyle(style);
  return (
    view.collapsable === false ||
    view.accessible === true ||
    view['aria-hidden'] === true ||
    view.accessibilityViewIsModal === true ||
    (view.importantForAccessibility ?? 'auto') !== 'auto' ||
    ['none', 'box-only'].includes(look.pointerEvents ?? view.pointerEvents ?? 'auto') ||
    (look.opacity ?? 1) !== 1 ||
    (look.overflow ?? 'visible') !== 'visible' ||
    (look.elevation ?? 0) !== 0 ||
    look.display === 'none' ||
    look.transform !== undefined ||
    look.zIndex !== undefined
  );
}

const getStyle = (style: ViewProps['style']) =>
  jest.requireActual<typeof import('react-native')>('react-native').StyleSheet.flatten(style) ?? {};

function checkTouchHandling(view: View) {
  const around: View[] = [];
  for (let one: View | null = view; one?.props; one = one.parent) around.push(one);
  if (view.props.hitSlop && around.some(({ type }) => type === 'RNSScreenStackHeaderSubview')) {
    warn(
      `Android takes touches on "${view.props.accessibilityLabel}" only where it stands: headers cut off \`hitSlop\``,
    );
  }
  if (!/^RNCWebView$|VideoView/.test(view.type)) return;
  const taker = around.find(({ props }) => props.onStartShouldSetResponder?.());
  // React Native tells Android which view has the touch. That one gets all of it once the finger moves.
  if (taker && taker !== view) {
    warn(`Android calls a moving finger away from what stands in a button: ${view.type}`);
  }
}

function checkWebView(
  { newSource: source, style, children: _, ...props }: Props,
  { newSource: sourceBefore, style: styleBefore, children: __, ...before }: Props,
) {
  if (os === 'ios') {
    // WebKit calls the page's address what it was kept from, and the library loads no address twice.
    if (source?.uri !== sourceBefore?.uri && source?.uri === phone.blockedUrl) {
      warn('an iPhone leaves a page blank that is sent where it was just kept from');
    }
    return;
  }
  // With any property, Android gets all of them once more.
  if (
    JSON.stringify([getStyle(style), props]) !== JSON.stringify([getStyle(styleBefore), before])
  ) {
    warn('Android loads a web page anew, since a property of its view has changed');
  }
}

/** In milliseconds. */
const ENABLE_DELAY = 50;

type Field = Component<TextInputProps> & { enabledAt?: number };

/** Commands reach Android's views before what was drawn with them. */
function installFocusChecks() {
  const { TextInput } = jest.requireActual<typeof import('react-native')>('react-native');
  Object.assign(Reflect.get(TextInput, 'prototype'), {
    componentDidUpdate(this: Field, { editable }: TextInputProps) {
      if (editable === false && this.props.editable !== false) this.enabledAt = Date.now();
    },
    focus(this: Field) {
      const calls = new Error().stack;
      if (this.props.editable === false || Date.now() < (this.enabledAt ?? 0) + ENABLE_DELAY) {
        warn('Android opens no keyboard for a field that takes no letters yet', calls);
      }
      if (isModalClosing()) {
        warn('Android opens no keyboard below a sheet that still closes', calls);
      }
    },
  });
}
