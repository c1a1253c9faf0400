import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';
import { Metrics } from '@/Themes/Metrics';

type Props = {
  isOpen: boolean;
  /** How long it stays once it has slid in, in milliseconds; null: until it is closed. */
  closeInterval: number | null;
  slideDuration: number;
  /** Its time is over. */
  onClose: () => void;
  /** It has slid out. */
  onClosed: () => void;
  children: ReactNode;
};

/** Slides its content in from above, clear of the phone's own bar, and out again. */
export function SlideBox({ isOpen, closeInterval, slideDuration, children, ...on }: Props) {
  const [shown] = useState(() => new Animated.Value(0));
  const [height, setHeight] = useState(100);
  const close = useEffectEvent(on.onClose);
  const closed = useEffectEvent(on.onClosed);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const toValue = isOpen ? 1 : 0;
    const slide = Animated.timing(shown, { toValue, duration: slideDuration, ...nativeDriver });
    slide.start(({ finished }) => {
      if (!finished) return;
      if (!isOpen) closed();
      else if (closeInterval !== null) timer = setTimeout(() => close(), closeInterval);
    });
    return () => {
      slide.stop();
      clearTimeout(timer);
    };
  }, [isOpen, closeInterval, slideDuration, shown]);

  // Of a box higher than the screen the lower end counts: there it can be closed.
  const end = Math.min(0, Metrics.screenHeight - height);
  const translateY = shown.interpolate({ inputRange: [0, 1], outputRange: [-height, end] });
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
