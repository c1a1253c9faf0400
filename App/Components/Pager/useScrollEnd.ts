import type { RefObject } from 'react';
import type { ScrollEvent, ScrollViewInstance, ScrollViewProps } from 'react-native';

type Offset = { x: number; y: number };

/**
 * Calls `onScrollEnd` with the scroll offset each time scrolling has ended. Pass the returned props to the
 * scroll view.
 */
export function useScrollEnd(
  _scrollView: RefObject<ScrollViewInstance | null>,
  onScrollEnd: (offset: Offset, width: number) => void,
): Pick<ScrollViewProps, 'onMomentumScrollEnd' | 'onScrollEndDrag'> {
  const report = ({ nativeEvent: { contentOffset, layoutMeasurement } }: ScrollEvent) =>
    onScrollEnd(contentOffset, layoutMeasurement.width);
  // React Native calls only `onScrollEndDrag` if the scroll has no momentum.
  return { onMomentumScrollEnd: report, onScrollEndDrag: report };
}
