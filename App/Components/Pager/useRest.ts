import type { RefObject } from 'react';
import type { ScrollEvent, ScrollViewInstance, ScrollViewProps } from 'react-native';

/** Tells where a scroll view stands each time it has come to rest. It needs the properties that come back. */
export function useRest(
  _scroller: RefObject<ScrollViewInstance | null>,
  onRest: (x: number, width: number) => void,
): Pick<ScrollViewProps, 'onMomentumScrollEnd' | 'onScrollEndDrag'> {
  const rest = ({ nativeEvent: { contentOffset, layoutMeasurement } }: ScrollEvent) =>
    onRest(contentOffset.x, layoutMeasurement.width);
  // Pages that are let go in their place don't roll out.
  return { onMomentumScrollEnd: rest, onScrollEndDrag: rest };
}
