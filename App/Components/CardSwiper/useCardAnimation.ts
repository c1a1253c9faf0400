import { type RefObject, useEffect, useState } from 'react';
import {
  Animated,
  type HostInstance,
  type ScrollEvent,
  type ScrollViewInstance,
  type ViewStyle,
} from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';
import type { Axis, CardGeometry } from './cardGeometry';

type CardAnimation = {
  /** Pass this handler to the scroll view. Undefined in browsers, where the hook listens to scroll events itself. */
  onScroll?: (event: ScrollEvent) => void;
  /** Scrolls without an animation. */
  jumpTo: (offset: number) => void;
  /** Props that animate the card of a page. */
  getCardProps: (page: number) => {
    ref?: (card: HostInstance | null) => void;
    style?: Animated.WithAnimatedValue<Pick<ViewStyle, 'transform'>>;
  };
};

/**
 * Scales and moves the cards during a swipe, on the native thread. Calls `listener` with the scroll position,
 * in pages.
 */
export function useCardAnimation(
  scrollView: RefObject<ScrollViewInstance | null>,
  { axis, initialOffset, geometry }: { axis: Axis; initialOffset: number; geometry: CardGeometry },
  listener: (position: number) => void,
): CardAnimation {
  const { pageSize, cardScale, cardTranslate } = geometry;
  const [offset] = useState(() => new Animated.Value(initialOffset));
  // Re-render after each swipe. Otherwise React Native would look for a pressed button at its old position.
  const [, setSettledPage] = useState(initialOffset / pageSize);
  useEffect(() => {
    const listenerId = offset.addListener(({ value }) => {
      const page = Math.round(value / pageSize);
      if (Math.abs(value - page * pageSize) < 1) setSettledPage(page);
    });
    return () => offset.removeListener(listenerId);
  }, [offset, pageSize]);
  return {
    onScroll: Animated.event([{ nativeEvent: { contentOffset: { [axis]: offset } } }], {
      ...nativeDriver,
      listener: ({ nativeEvent }: ScrollEvent) =>
        listener(nativeEvent.contentOffset[axis] / pageSize),
    }),
    jumpTo: (offset) =>
      scrollView.current?.scrollTo({ x: 0, y: 0, [axis]: offset, animated: false }),
    getCardProps(page) {
      const translate = offset.interpolate({
        inputRange: [(page - 1) * pageSize, page * pageSize],
        outputRange: [-cardTranslate, 0],
      });
      const scale = offset.interpolate({
        inputRange: [(page - 1) * pageSize, page * pageSize, (page + 1) * pageSize],
        outputRange: [cardScale, 1, cardScale],
        extrapolate: 'clamp',
      });
      const transform =
        axis === 'x'
          ? [{ translateX: translate }, { scaleY: scale }]
          : [{ translateY: translate }, { scaleX: scale }];
      return { style: { transform } };
    },
  };
}
