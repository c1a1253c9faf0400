import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { type HostInstance, type LayoutChangeEvent, View, type ViewProps } from 'react-native';

type Check = () => void;

/** The mounted cells of each list, by the box that holds them. */
const cellsIn = new Map<Element, Set<Check>>();

const contentObserver = new ResizeObserver((changes) => {
  for (const { target } of changes) for (const check of cellsIn.get(target) ?? []) check();
});

function watch(content: Element, check: Check) {
  const cells = cellsIn.get(content) ?? new Set();
  if (cells.size === 0) {
    cellsIn.set(content, cells);
    contentObserver.observe(content);
  }
  cells.add(check);
  return () => {
    cells.delete(check);
    if (cells.size > 0) return;
    cellsIn.delete(content);
    contentObserver.unobserve(content);
  };
}

/**
 * In the browser a row's layout is reported only when its own size changes. A row that others push down
 * would keep its old place in the list's books, and the list would name the wrong visible rows.
 */
export function ListCell({ onLayout, style, children, onFocusCapture }: ViewProps) {
  const ref = useRef<HostInstance>(null);
  const report = useEffectEvent((layout: LayoutChangeEvent['nativeEvent']['layout']) =>
    onLayout?.({ nativeEvent: { layout } } as LayoutChangeEvent),
  );
  useLayoutEffect(() => {
    // Here a view is its element.
    const cell = ref.current as unknown as HTMLElement;
    if (!cell.parentElement) return;
    let y = cell.offsetTop;
    return watch(cell.parentElement, () => {
      if (cell.offsetTop === y) return;
      y = cell.offsetTop;
      report({ x: cell.offsetLeft, y, width: cell.offsetWidth, height: cell.offsetHeight });
    });
  }, []);
  return (
    <View ref={ref} style={style} onLayout={onLayout} onFocusCapture={onFocusCapture}>
      {children}
    </View>
  );
}
