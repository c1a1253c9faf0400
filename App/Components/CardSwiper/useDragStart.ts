import type { RefObject } from 'react';
import type { ScrollEvent, ScrollViewInstance, ScrollViewProps } from 'react-native';

type Offset = { x: number; y: number };

/** Calls `onDragStart` with the scroll offset when a drag starts. Pass the returned props to the scroll view. */
export function useDragStart(
  _scrollView: RefObject<ScrollViewInstance | null>,
  onDragStart: (offset: Offset) => void,
): Pick<ScrollViewProps, 'onScrollBeginDrag'> {
  return {
    onScrollBeginDrag: ({ nativeEvent }: ScrollEvent) => onDragStart(nativeEvent.contentOffset),
  };
}
