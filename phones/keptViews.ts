import type { Component } from 'react';
import type { ViewProps } from 'react-native';

type Tree = typeof import('@testing-library/react-native')['screen']['container'];

/**
 * Android leaves out a view without a look of its own, and puts what stands in it into the view around. When that
 * changes, all of it is taken off and put back: films stop, maps and pages are built anew. `collapsable={false}`
 * keeps a view for good.
 */
export function watchKeptViews(app: Tree, complain: (text: string) => void) {
  const { View } = jest.requireActual<typeof import('react-native')>('react-native');
  const { captureOwnerStack } = jest.requireActual<typeof import('react')>('react');
  Reflect.get(View, 'prototype').componentDidUpdate = function (
    this: Component<ViewProps>,
    before: ViewProps,
  ) {
    const { children } = this.props;
    if (isKept(before) === isKept(this.props)) return;
    if (!app.queryAll(({ props }) => props.children === children)[0]?.children.length) return;
    const [, ...owners] = captureOwnerStack()?.split('\n', 4) ?? [];
    complain(`Android takes off what stands in a view, and puts it back: ${owners.join('')}`);
  };
}

function isKept({ style, ...view }: ViewProps): boolean {
  const { StyleSheet } = jest.requireActual<typeof import('react-native')>('react-native');
  const look = StyleSheet.flatten(style) ?? {};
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
