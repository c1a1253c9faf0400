/*
 * Draws one toast bar and moves it between two positions: translateY 0, where it is up, and
 * translateY toastHeight, one bar height lower. The caller owns displayState; the bar follows it
 * and reports only the end of a slide, SHOW after IN and HIDE after OUT. The caller has to pass
 * that state back in for the cycle to go on.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, Text, TouchableWithoutFeedback } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { DisplayState } from './ToastrRedux';

const { toastHeight } = Metrics;

type Props = {
  message: string;
  toastrStyle: 'highlight' | 'normal';
  displayState: DisplayState;
  onPress?: () => void;
  /** Called with the new state when an animation has ended. */
  animatedCallback: (displayState: DisplayState) => void;
};

/** A bar that slides in and out at the bottom of its container. */
export function ToastrView({
  message,
  toastrStyle,
  displayState,
  onPress,
  animatedCallback,
}: Props) {
  const style = useThemeStyle(styles);
  const isUp = displayState === 'IN' || displayState === 'SHOW';
  const isSliding = displayState === 'IN' || displayState === 'OUT';
  // A bar that mounts in SHOW starts at 0 and appears without a slide. The initializer runs once,
  // so later renders keep the same animated value.
  const [offset] = useState(() => new Animated.Value(displayState === 'SHOW' ? 0 : toastHeight));
  // Keeps the callback out of the effect's dependencies. Otherwise a caller that passes a new
  // function on each render would restart the slide.
  const report = useEffectEvent(animatedCallback);

  useEffect(() => {
    const toValue = isUp ? 0 : toastHeight;
    if (!isSliding) {
      offset.setValue(toValue);
      return;
    }
    const slide = Animated.timing(offset, { toValue, duration: 500, ...nativeDriver });
    // Stopping a slide also calls this, with finished false. Without the check, a change from IN
    // to OUT halfway would report a state that was never reached.
    slide.start(({ finished }) => {
      if (finished) report(isUp ? 'SHOW' : 'HIDE');
    });
    return () => slide.stop();
  }, [isUp, isSliding, offset]);

  // Comes after the hooks, because React needs the same hooks to run in each state.
  if (displayState === 'HIDE') return null;
  return (
    <TouchableWithoutFeedback onPress={onPress}>
      <Animated.View
        accessibilityLiveRegion="polite"
        style={[style.bar, style[toastrStyle], { transform: [{ translateY: offset }] }]}
      >
        <Text allowFontScaling={false} style={[style.text, style[`${toastrStyle}Text`]]}>
          {message}
        </Text>
      </Animated.View>
    </TouchableWithoutFeedback>
  );
}

const styles = StyleFactory.createStyle(({ colors, getValue }) => ({
  bar: { height: toastHeight, justifyContent: 'center', opacity: 0.96 },
  text: {
    ...getTypefaceStyle('PingFangSC-Medium'),
    fontWeight: 'bold',
    fontSize: 15,
    paddingLeft: 13,
  },
  normal: { backgroundColor: colors.toastrBackground },
  normalText: { color: getValue({ light: '#fff', dark: 'rgba(0,0,0,0.88)' }) },
  highlight: { backgroundColor: colors.highlight },
  highlightText: { color: '#fff' },
}));
