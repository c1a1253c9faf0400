import type { RefObject } from 'react';
import type { ScrollEvent, ScrollViewInstance, ScrollViewProps } from 'react-native';

type Place = { x: number; y: number };

/** Tells where a scroll view stands each time it has come to rest. It needs the properties that come back. */
export function useRest(
  _scroller: RefObject<ScrollViewInstance | null>,
  onRest: (place: Place, width: number) => void,
): Pick<ScrollViewProps, 'onMomentumScrollEnd' | 'onScrollEndDrag'> {
  const rest = ({ nativeEvent: { contentOffset, layoutMeasurement } }: ScrollEvent) =>
    onRest(contentOffset, layoutMeasurement.width);
  // Pages that are let go in their place don't roll out.
  return { onMomentumScrollEnd: rest, onScrollEndDrag: rest };
}
