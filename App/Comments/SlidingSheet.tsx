import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, Easing, Keyboard, PanResponder, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Overlay } from '@/Components/Overlay';
import { useOpenCloseAnimation } from '@/Components/useOpenCloseAnimation';
import { useTranslate } from '@/I18n/translator';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedImage } from '@/Themes/ThemedImage';
import { ThemeImages } from '@/Themes/ThemeImages';

/** The vertical offset of the closed sheet. */
const HIDDEN_OFFSET = Metrics.screenHeight;
/** The sheet closes if the user drags it farther than this. In points. */
const CLOSE_DISTANCE = 300;
/** The sheet closes if the user releases it at a higher speed than this. In points per millisecond. */
const CLOSE_VELOCITY = 2;

type Props = {
  title: string;
  isOpen: boolean;
  /** Hides an open sheet temporarily. Its content stays mounted. */
  isHidden: boolean;
  onClose: () => void;
  children: ReactNode;
};

/** A sheet that slides up from the bottom and covers its parent, except for a strip at the top. */
export function SlidingSheet({ title, isOpen, isHidden, onClose, children }: Props) {
  const style = useThemeStyle(styles);
  const t = useTranslate();
  const isShown = isOpen && !isHidden;
  const { progress, isVisible, settle } = useOpenCloseAnimation(isShown, 300, easing);
  // Keep the last content during the closing animation, when `children` may already be empty.
  const content = useRef(children);
  if (isOpen) content.current = children;
  useEffect(() => (isShown ? Keyboard.dismiss : undefined), [isShown]);

  // Ignore drags after the sheet was closed: the user may still be dragging it.
  const drag = useEffectEvent((dy: number) => {
    if (isShown) progress.setValue(1 - Math.max(0, dy) / HIDDEN_OFFSET);
  });
  const endDrag = useEffectEvent((shouldClose: boolean) => {
    if (isShown && shouldClose) onClose();
    else settle();
  });
  const [panResponder] = useState(() =>
    PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onPanResponderTerminationRequest: () => false,
      onPanResponderMove: (_, { dy }) => drag(dy),
      onPanResponderRelease: (_, { dy, vy }) => endDrag(dy > CLOSE_DISTANCE || vy > CLOSE_VELOCITY),
      onPanResponderTerminate: () => endDrag(false),
    }),
  );

  if (!isOpen && !isVisible) return null;
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [HIDDEN_OFFSET, 0] });
  return (
    <Overlay isOpen={isShown} onBack={onClose} style={[style.cover, !isVisible && style.aside]}>
      <Animated.View style={[style.backdrop, { opacity: progress }]} />
      <Animated.View style={[style.sheet, { transform: [{ translateY }] }]}>
        <View {...panResponder.panHandlers} style={style.header}>
          <Button label={t('close')} onPress={onClose} hitSlop={10}>
            <ThemedImage source={ThemeImages.commentPopupClose} style={style.close} />
          </Button>
          <Text allowFontScaling={false} style={style.title}>
            {title}
          </Text>
        </View>
        {content.current}
      </Animated.View>
    </Overlay>
  );
}

const easing = Easing.out(Easing.quad);

const topInset = Metrics.statusBarHeight + Metrics.topSafeAreaPadding;

const styles = StyleFactory.createStyle(({ colors, style, getValue }) => ({
  cover: { overflow: 'hidden' },
  aside: { display: 'none' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  sheet: {
    flex: 1,
    marginTop: Metrics.actionBarHeight,
    paddingTop: Math.max(0, topInset - Metrics.actionBarHeight),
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
    // As wide as the close button, to center the title.
    marginRight: Metrics.smallIconDimen,
    textAlign: 'center',
  },
}));
