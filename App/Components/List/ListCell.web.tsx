import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { type HostInstance, type LayoutChangeEvent, View, type ViewProps } from 'react-native';

type Check = () => void;

/** Who wants to know when an element's size has changed. */
const checksOf = new Map<Element, Set<Check>>();

const observer = new ResizeObserver((changes) => {
  for (const { target } of changes) for (const check of checksOf.get(target) ?? []) check();
});

function watch(element: Element, check: Check) {
  const checks = checksOf.get(element) ?? new Set();
  if (checks.size === 0) {
    checksOf.set(element, checks);
    observer.observe(element);
  }
  checks.add(check);
  return () => {
    checks.delete(check);
    if (checks.size > 0) return;
    checksOf.delete(element);
    observer.unobserve(element);
  };
}

/**
 * In the browser a view's layout is reported only when its own size changes. A row that others push down
 * would keep its old place in the list's books, and the list would name the wrong visible rows: each looks
 * also when the box of all rows has changed.
 */
export function ListCell({ onLayout, style, children, onFocusCapture }: ViewProps) {
  const ref = useRef<HostInstance>(null);
  const report = useEffectEvent((layout: LayoutChangeEvent['nativeEvent']['layout']) =>
    onLayout?.({ nativeEvent: { layout } } as LayoutChangeEvent),
  );
  useLayoutEffect(() => {
    // Here a view is its element.
    const cell = ref.current as unknown as HTMLElement;
    let last = '';
    const check = () => {
      const { offsetLeft: x, offsetTop: y, offsetWidth: width, offsetHeight: height } = cell;
      const now = [x, y, width, height].join();
      if (now === last) return;
      last = now;
      // What the list draws then would change the layout that the others still look at.
      setTimeout(() => cell.isConnected && report({ x, y, width, height }));
    };
    const ends = [cell, cell.parentElement].map((element) => element && watch(element, check));
    return () => {
      for (const end of ends) end?.();
    };
  }, []);
  return (
    <View ref={ref} style={style} onFocusCapture={onFocusCapture}>
      {children}
    </View>
  );
}
