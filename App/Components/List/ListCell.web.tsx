import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { type HostInstance, type LayoutChangeEvent, View, type ViewProps } from 'react-native';

type ResizeListener = () => void;

/** The callbacks to call when the size of an element changes. */
const listenersByElement = new Map<Element, Set<ResizeListener>>();

const observer = new ResizeObserver((changes) => {
  for (const { target } of changes)
    for (const listener of listenersByElement.get(target) ?? []) listener();
});

function observeSize(element: Element, onResize: ResizeListener) {
  const listeners = listenersByElement.get(element) ?? new Set();
  if (listeners.size === 0) {
    listenersByElement.set(element, listeners);
    observer.observe(element);
  }
  listeners.add(onResize);
  return () => {
    listeners.delete(onResize);
    if (listeners.size > 0) return;
    listenersByElement.delete(element);
    observer.unobserve(element);
  };
}

/** A list row that also calls `onLayout` when it moves. In browsers, a `View` only reports size changes. */
export function ListCell({ onLayout, style, children, onFocusCapture }: ViewProps) {
  const ref = useRef<HostInstance>(null);
  const report = useEffectEvent((layout: LayoutChangeEvent['nativeEvent']['layout']) =>
    onLayout?.({ nativeEvent: { layout } } as LayoutChangeEvent),
  );
  useLayoutEffect(() => {
    // In browsers, the ref of a view is its DOM element.
    const cell = ref.current as unknown as HTMLElement;
    let last = '';
    const check = () => {
      const { offsetLeft: x, offsetTop: y, offsetWidth: width, offsetHeight: height } = cell;
      const next = [x, y, width, height].join();
      if (next === last) return;
      last = next;
      // Report the change after all cells are measured. Otherwise the list would re-render between the measurements.
      setTimeout(() => cell.isConnected && report({ x, y, width, height }));
    };
    const cleanups = [cell, cell.parentElement].map(
      (element) => element && observeSize(element, check),
    );
    return () => {
      for (const cleanup of cleanups) cleanup?.();
    };
  }, []);
  return (
    <View ref={ref} style={style} onFocusCapture={onFocusCapture}>
      {children}
    </View>
  );
}
