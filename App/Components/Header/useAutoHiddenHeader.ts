import { useState } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';

/** Less than this is a finger that trembles. */
const TURN = 12;
const DURATION = 200;

/**
 * A header that lies over a list, leaves while the reader scrolls on and comes back when he scrolls back.
 * The list starts with as much room as the header is high:
 *
 *   const { slide, fade, scrollProps, resetBarsPosition } = useAutoHiddenHeader(height);
 *   <List ListHeaderComponent={room} {...scrollProps} />
 *   <Animated.View style={slide}>…</Animated.View>
 */
export function useAutoHiddenHeader(height: number) {
  const [header] = useState(() => createHeader(height));
  return header;
}

function createHeader(height: number) {
  const away = new Animated.Value(0);
  const between = (shown: number, hidden: number) =>
    away.interpolate({ inputRange: [0, 1], outputRange: [shown, hidden] });
  let isHidden = false;
  /** Where the list stands, and where it last changed its direction. */
  let place: { at: number; turnedAt: number } | undefined;

  const hide = (wanted: boolean) => {
    if (wanted === isHidden) return;
    isHidden = wanted;
    Animated.timing(away, { toValue: wanted ? 1 : 0, duration: DURATION, ...nativeDriver }).start();
  };

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    // Beyond its end a list springs back by itself.
    const at = Math.min(contentOffset.y, contentSize.height - layoutMeasurement.height);
    const { at: before, turnedAt } = place ?? { at, turnedAt: at };
    const hasTurned = (at - before) * (before - turnedAt) < 0;
    place = { at, turnedAt: hasTurned ? before : turnedAt };
    const way = at - place.turnedAt;
    if (at <= height || way < -TURN) hide(false);
    else if (way > TURN) hide(true);
  };

  return {
    slide: { transform: [{ translateY: between(0, -height) }] },
    fade: { opacity: between(1, 0) },
    scrollProps: { onScroll, scrollEventThrottle: 16 },
    /** Shows the header again, for another list. */
    resetBarsPosition() {
      place = undefined;
      hide(false);
    },
  };
}
