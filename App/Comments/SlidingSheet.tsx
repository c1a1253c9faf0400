import { type ReactNode, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, Easing, Keyboard, PanResponder, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTexts } from '@/I18n/translator';
import { onBackButton } from '@/Platform/backButton';
import { nativeDriver } from '@/Platform/nativeDriver';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedImage } from '@/Themes/ThemedImage';
import { ThemeImages } from '@/Themes/ThemeImages';

/** How far down the sheet is out of sight. */
const HIDDEN = Metrics.screenHeight;
/** A finger that goes farther, in points, or lets go faster, in points a millisecond, closes the sheet. */
const FAR = 300;
const FAST = 2;

type Props = {
  title: string;
  isOpen: boolean;
  /** It is out of the way for now, and its content goes on. */
  isAside: boolean;
  onClose: () => void;
  children: ReactNode;
};

/** Comes up from the lower edge and covers the view that holds it, but for a strip at the top. */
export function SlidingSheet({ title, isOpen, isAside, onClose, children }: Props) {
  const style = useThemeStyle(styles);
  const t = useTexts();
  const isUp = isOpen && !isAside;
  const [isSeen, setSeen] = useState(isUp);
  if (isUp && !isSeen) setSeen(true);
  // What was shown last stays while the sheet goes, though its owner has forgotten it.
  const content = useRef(children);
  if (isOpen) content.current = children;

  const [offset] = useState(() => new Animated.Value(HIDDEN));
  const slide = useCallback(
    (toValue: number) => {
      const easing = Easing.out(Easing.quad);
      const motion = Animated.timing(offset, { toValue, duration: 300, easing, ...nativeDriver });
      motion.start(({ finished }) => {
        if (finished) setSeen(toValue !== HIDDEN);
      });
    },
    [offset],
  );
  useEffect(() => slide(isUp ? 0 : HIDDEN), [isUp, slide]);

  const close = useEffectEvent(onClose);
  useEffect(() => {
    if (!isUp) return;
    const stopListening = onBackButton(() => {
      close();
      return true;
    });
    return () => {
      stopListening();
      Keyboard.dismiss();
    };
  }, [isUp]);

  const [dragging] = useState(() =>
    PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onPanResponderTerminationRequest: () => false,
      onPanResponderMove: (_, { dy }) => offset.setValue(Math.max(0, dy)),
      onPanResponderRelease: (_, { dy, vy }) => {
        if (dy > FAR || vy > FAST) close();
        else slide(0);
      },
      onPanResponderTerminate: () => slide(0),
    }),
  );

  if (!isOpen && !isSeen) return null;
  return (
    <View accessibilityViewIsModal style={[style.cover, !isSeen && style.aside]}>
      <Animated.View style={[style.backdrop, { opacity: offset.interpolate(shownShare) }]} />
      <Animated.View style={[style.sheet, { transform: [{ translateY: offset }] }]}>
        <View {...dragging.panHandlers} style={style.header}>
          <Button label={t('close')} onPress={onClose} hitSlop={10}>
            <ThemedImage source={ThemeImages.commentPopupClose} style={style.close} />
          </Button>
          <Text allowFontScaling={false} style={style.title}>
            {title}
          </Text>
        </View>
        {content.current}
      </Animated.View>
    </View>
  );
}

const shownShare = { inputRange: [0, HIDDEN], outputRange: [1, 0] };

const safeTop = Metrics.statusBarHeight + Metrics.topSafeAreaPadding;

const styles = StyleFactory.createStyle(({ colors, style, getValue }) => ({
  cover: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  aside: { display: 'none' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  sheet: {
    flex: 1,
    marginTop: Metrics.actionBarHeight,
    paddingTop: Math.max(0, safeTop - Metrics.actionBarHeight),
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    overflow: 'hidden',
    backgroundColor: getValue({ light: colors.foreground, dark: colors.foreground2 }),
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    height: Metrics.actionBarHeight,
    paddingHorizontal: 12,
    userSelect: 'none',
  },
  close: { width: Metrics.smallIconDimen, height: Metrics.smallIconDimen },
  title: {
    ...style.p1Heavy,
    flex: 1,
    // As wide as the button on the other side, so that it stands in the middle.
    marginRight: Metrics.smallIconDimen,
    textAlign: 'center',
  },
}));
