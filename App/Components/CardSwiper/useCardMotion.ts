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

type CardMotion = {
  /** Browsers need none. */
  onScroll?: (event: ScrollEvent) => void;
  /** To another place without a swipe. */
  jump: (offset: number) => void;
  /** What the card of a page needs to move with the scrolling. */
  propsOf: (page: number) => {
    ref?: (card: HostInstance | null) => void;
    style?: Animated.WithAnimatedValue<Pick<ViewStyle, 'transform'>>;
  };
};

/**
 * Neighbours grow and come nearer while they are swiped in: the phone moves them beside the app's code. The
 * listener hears where the cards stand, in pages.
 */
export function useCardMotion(
  scroller: RefObject<ScrollViewInstance | null>,
  { axis, start, geometry }: { axis: Axis; start: number; geometry: CardGeometry },
  listener: (place: number) => void,
): CardMotion {
  const { side, cardScale, cardTranslate } = geometry;
  const [offset] = useState(() => new Animated.Value(start));
  // While a finger lies on a button, React looks for it where it has drawn it last: cards that rest are drawn anew.
  const [, drawAt] = useState(start / side);
  useEffect(() => {
    const listening = offset.addListener(({ value }) => {
      const page = Math.round(value / side);
      if (Math.abs(value - page * side) < 1) drawAt(page);
    });
    return () => offset.removeListener(listening);
  }, [offset, side]);
  return {
    onScroll: Animated.event([{ nativeEvent: { contentOffset: { [axis]: offset } } }], {
      ...nativeDriver,
      listener: ({ nativeEvent }: ScrollEvent) => listener(nativeEvent.contentOffset[axis] / side),
    }),
    jump: (offset) => scroller.current?.scrollTo({ x: 0, y: 0, [axis]: offset, animated: false }),
    propsOf(page) {
      const translate = offset.interpolate({
        inputRange: [(page - 1) * side, page * side],
        outputRange: [-cardTranslate, 0],
      });
      const scale = offset.interpolate({
        inputRange: [(page - 1) * side, page * side, (page + 1) * side],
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
