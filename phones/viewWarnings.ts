import type { Component } from 'react';
import type { TextInputProps, ViewProps } from 'react-native';
import { isModalClosing, os, phone } from './mockedSystem.ts';

type Props = Omit<ViewProps, 'onStartShouldSetResponder'> & {
  onStartShouldSetResponder?: () => boolean;
  newSource?: { uri?: string };
  stackPresentation?: string;
};
type View = { type: string; props: Props; children: View[]; parent: View | null };

/** The functions of React's host config that `enableViewWarnings` wraps. */
type HostConfig = {
  finalizeInitialChildren: () => boolean;
  commitMount: (view: View) => void;
  commitUpdate: (view: View, type: string, before: Props, after: Props, source: object) => void;
  removeChild: (parent: View, view: View) => void;
};

/** Logs a warning when the app updates a view in a way that breaks on phones. Call it before the first render. */
export function enableViewWarnings() {
  jest.doMock('react-reconciler', () => (hostConfig: HostConfig) => {
    const checkedHostConfig: HostConfig = {
      ...hostConfig,
      finalizeInitialChildren: () => true,
      commitMount(view) {
        if (os === 'android') warnIfTouchesGetLost(view);
      },
      commitUpdate(view, type, before, after, source) {
        hostConfig.commitUpdate(view, type, before, after, source);
        if (os === 'android' && type === 'View') warnIfViewFlatteningChanges(view, before);
        if (type === 'RNCWebView') warnIfWebViewBreaks(after, before);
      },
      removeChild(parent, view) {
        hostConfig.removeChild(parent, view);
        if (view.props?.stackPresentation === 'transparentModal') phone.modalClosedAt = Date.now();
      },
    };
    return jest.requireActual('react-reconciler')(checkedHostConfig);
  });
  if (os === 'android') enableTextInputWarnings();
}

/** Logs a warning with the lines of the app's code that have rendered the view. */
function logViewWarning(fault: string, stack = '') {
  const { captureOwnerStack } = jest.requireActual<typeof import('react')>('react');
  const lines = `${stack}${captureOwnerStack()}`.match(/at .+\/(App|kovaline)\/.+/g) ?? [];
  console.warn([fault, ...lines.slice(0, 3)].join('\n  '));
}

/**
 * If an update starts or stops view flattening, Android reattaches the view's children: videos stop, web pages reload.
 * `collapsable={false}` prevents flattening.
 */
function warnIfViewFlatteningChanges({ props, children }: View, previousProps: Props) {
  if (children.length > 0 && isNeverFlattened(previousProps) !== isNeverFlattened(props)) {
    logViewWarning(
      'Android detaches and reattaches the children of a view, as it starts or stops being flattened',
    );
  }
}

function isNeverFlattened({ style, ...view }: Props): boolean {
  const flatStyle = flattenStyle(style);
  return (
    view.collapsable === false ||
    view.accessible === true ||
    view['aria-hidden'] === true ||
    view.accessibilityViewIsModal === true ||
    (view.importantForAccessibility ?? 'auto') !== 'auto' ||
    ['none', 'box-only'].includes(flatStyle.pointerEvents ?? view.pointerEvents ?? 'auto') ||
    (flatStyle.opacity ?? 1) !== 1 ||
    (flatStyle.overflow ?? 'visible') !== 'visible' ||
    (flatStyle.elevation ?? 0) !== 0 ||
    flatStyle.display === 'none' ||
    flatStyle.transform !== undefined ||
    flatStyle.zIndex !== undefined
  );
}

const flattenStyle = (style: ViewProps['style']) =>
  jest.requireActual<typeof import('react-native')>('react-native').StyleSheet.flatten(style) ?? {};

function warnIfTouchesGetLost(view: View) {
  const ancestors: View[] = [];
  for (let ancestor: View | null = view; ancestor?.props; ancestor = ancestor.parent)
    ancestors.push(ancestor);
  if (view.props.hitSlop && ancestors.some(({ type }) => type === 'RNSScreenStackHeaderSubview')) {
    logViewWarning(`Android headers ignore \`hitSlop\`: "${view.props.accessibilityLabel}"`);
  }
  if (!/^RNCWebView$|VideoView/.test(view.type)) return;
  const responder = ancestors.find(({ props }) => props.onStartShouldSetResponder?.());
  // On Android, a button takes all touch events once the finger moves. A web page or video inside the button gets none.
  if (responder && responder !== view) {
    logViewWarning(
      `Android: a button takes over the touches of a native view inside it: ${view.type}`,
    );
  }
}

function warnIfWebViewBreaks(
  { newSource: source, style, children: _, ...props }: Props,
  { newSource: sourceBefore, style: styleBefore, children: __, ...before }: Props,
) {
  if (os === 'ios') {
    // WebKit reports a blocked URL as the current URL, and react-native-webview doesn't load the current URL again.
    if (source?.uri !== sourceBefore?.uri && source?.uri === phone.blockedUrl) {
      logViewWarning(
        'iOS: a WebView stays blank if its source is set to the URL that was just blocked',
      );
    }
    return;
  }
  // If any prop of a WebView changes, Android applies all props again, including `source`, which reloads the page.
  if (
    JSON.stringify([flattenStyle(style), props]) !==
    JSON.stringify([flattenStyle(styleBefore), before])
  ) {
    logViewWarning('Android reloads a web page, as a prop of its WebView has changed');
  }
}

/** In milliseconds. Android needs a few frames to enable a text field. */
const ENABLE_DELAY = 50;

type TextInputInstance = Component<TextInputProps> & { enabledAt?: number };

/** Logs a warning if the app focuses a text field too early, because Android would then open no keyboard. */
function enableTextInputWarnings() {
  const { TextInput } = jest.requireActual<typeof import('react-native')>('react-native');
  Object.assign(Reflect.get(TextInput, 'prototype'), {
    componentDidUpdate(this: TextInputInstance, { editable }: TextInputProps) {
      if (editable === false && this.props.editable !== false) this.enabledAt = Date.now();
    },
    focus(this: TextInputInstance) {
      const stack = new Error().stack;
      if (this.props.editable === false || Date.now() < (this.enabledAt ?? 0) + ENABLE_DELAY) {
        logViewWarning(
          'Android opens no keyboard if a text field is focused before it is editable',
          stack,
        );
      }
      if (isModalClosing()) {
        logViewWarning('Android opens no keyboard while a modal is closing', stack);
      }
    },
  });
}
