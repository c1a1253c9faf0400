import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';
import { Metrics } from '@/Themes/Metrics';

type Props = {
  isOpen: boolean;
  /** Time between the end of the slide-in and `onClose`, in milliseconds. If null, `onClose` is not called. */
  autoCloseDelay: number | null;
  slideDuration: number;
  /** Called after `autoCloseDelay`. Set `isOpen` to false here. */
  onClose: () => void;
  /** Called when `children` have slid out of the screen. */
  onClosed: () => void;
  children: ReactNode;
};

/** Slides `children` in from the top of the screen, below the status bar, and out again. */
export function SlideBox({ isOpen, autoCloseDelay, slideDuration, children, ...callbacks }: Props) {
  const [progress] = useState(() => new Animated.Value(0));
  const [height, setHeight] = useState(100);
  const onAutoClose = useEffectEvent(callbacks.onClose);
  const onSlideOutEnd = useEffectEvent(callbacks.onClosed);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const toValue = isOpen ? 1 : 0;
    const slide = Animated.timing(progress, { toValue, duration: slideDuration, ...nativeDriver });
    slide.start(({ finished }) => {
      if (!finished) return;
      if (!isOpen) onSlideOutEnd();
      else if (autoCloseDelay !== null) timer = setTimeout(() => onAutoClose(), autoCloseDelay);
    });
    return () => {
      slide.stop();
      clearTimeout(timer);
    };
  }, [isOpen, autoCloseDelay, slideDuration, progress]);

  // If `children` are higher than the screen, show their lower end, because the buttons are there.
  const openPosition = Math.min(0, Metrics.screenHeight - height);
  const translateY = progress.interpolate({
    inputRange: [0, 1],
    outputRange: [-height, openPosition],
  });
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.box, { transform: [{ translateY }] }]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    paddingTop: Metrics.statusBarHeight + Metrics.topSafeAreaPadding,
    pointerEvents: 'box-none',
  },
});
