import { useState } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';

/** In points. Smaller movements don't hide or show the header. */
const MIN_DISTANCE = 12;
const DURATION = 200;

/**
 * Hides a header when the user scrolls down, and shows it again when the user scrolls up.
 * The header covers the top of the list, so the list needs a spacer of the same height:
 *
 *   const { slideStyle, fadeStyle, scrollProps, resetBarsPosition } = useAutoHiddenHeader(height);
 *   <List ListHeaderComponent={spacer} {...scrollProps} />
 *   <Animated.View style={slideStyle}>…</Animated.View>
 */
export function useAutoHiddenHeader(height: number) {
  const [header] = useState(() => createHeaderAnimation(height));
  return header;
}

function createHeaderAnimation(height: number) {
  const hiddenProgress = new Animated.Value(0);
  const interpolate = (shown: number, hidden: number) =>
    hiddenProgress.interpolate({ inputRange: [0, 1], outputRange: [shown, hidden] });
  let isHidden = false;
  /** The scroll offset, and the offset at which the scroll direction last changed. */
  let scroll: { offset: number; turnedAt: number } | undefined;

  const setHidden = (shouldHide: boolean) => {
    if (shouldHide === isHidden) return;
    isHidden = shouldHide;
    Animated.timing(hiddenProgress, {
      toValue: shouldHide ? 1 : 0,
      duration: DURATION,
      ...nativeDriver,
    }).start();
  };

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    // Ignore the bounce at the end of a list on iOS. Otherwise it would count as scrolling up.
    const offset = Math.min(contentOffset.y, contentSize.height - layoutMeasurement.height);
    const { offset: previousOffset, turnedAt } = scroll ?? { offset, turnedAt: offset };
    const hasTurned = (offset - previousOffset) * (previousOffset - turnedAt) < 0;
    scroll = { offset, turnedAt: hasTurned ? previousOffset : turnedAt };
    const distance = offset - scroll.turnedAt;
    if (offset <= height || distance < -MIN_DISTANCE) setHidden(false);
    else if (distance > MIN_DISTANCE) setHidden(true);
  };

  return {
    slideStyle: { transform: [{ translateY: interpolate(0, -height) }] },
    fadeStyle: { opacity: interpolate(1, 0) },
    scrollProps: { onScroll, scrollEventThrottle: 16 },
    /** Shows the header again. Call it when another list becomes visible. */
    resetBarsPosition() {
      scroll = undefined;
      setHidden(false);
    },
  };
}
