import type { RefObject } from 'react';
import type { ScrollEvent, ScrollViewInstance, ScrollViewProps } from 'react-native';

type Place = { x: number; y: number };

/** Tells where the cards stand each time a finger takes hold of them. They need the properties that come back. */
export function useGrasp(
  _scroller: RefObject<ScrollViewInstance | null>,
  onGrasp: (place: Place) => void,
): Pick<ScrollViewProps, 'onScrollBeginDrag'> {
  return {
    onScrollBeginDrag: ({ nativeEvent }: ScrollEvent) => onGrasp(nativeEvent.contentOffset),
  };
}
