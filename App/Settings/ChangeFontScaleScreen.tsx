/*
 * Lets the user choose the text size in a panel laid over the current screen. The store holds the
 * value: the slider shows what `getFontScale` returns, and each change is dispatched at once, so
 * there is no separate step to confirm it. Pressing the backdrop or the back button closes the
 * panel and leaves the chosen size in place.
 */
import { useEffect } from 'react';
import { Animated, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { Dialog } from '@/Components/Dialog';
import { useBackButton } from '@/Components/useBackButton';
import { useScreenFadeInOut } from '@/Components/useScreenFadeInOut';
import { useTranslate } from '@/I18n/translator';
import { Slider } from '@/Platform/Input/Slider';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { useTheme } from '@/Themes/ThemeContext';
import { getFontScale, UserSettingActions } from './UserSettingRedux';

/** A slider for the text size. The article below the slider immediately shows the selected size. */
export function ChangeFontScaleScreen() {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { opacity, close } = useScreenFadeInOut();
  // Uses the same `close` as the backdrop, so both ways out behave alike.
  useBackButton(close);
  // The empty dependency list tracks one view per opening, not one for every change of the size.
  useEffect(() => Tracker.trackScreenView(ScreenNames.CHANGE_FONT_SCALE), []);
  return (
    <Animated.View style={[styles.screen, { opacity }]}>
      <Dialog label={t('changeFontSize')} isOnTop>
        <Pressable
          role="button"
          accessibilityLabel={t('close')}
          style={styles.backdrop}
          onPress={close}
        />
        <FontScaleSlider
          fontScale={useSelector(getFontScale)}
          onFontScaleChange={(step) => dispatch(UserSettingActions.updateFontScale(step))}
        />
      </Dialog>
    </Animated.View>
  );
}

/**
 * `fontScale` is a step on the slider, a whole number from 0 to 4, and not a factor for
 * multiplying text sizes. The range is set by the slider's props, so a change there also changes
 * which values reach the store.
 */
type SliderProps = { fontScale: number; onFontScaleChange: (fontScale: number) => void };

function FontScaleSlider({ fontScale, onFontScaleChange }: SliderProps) {
  const t = useTranslate();
  const { colors } = useTheme().theme;
  // Serves as the visible heading and as the slider's accessibility label. The heading turns off
  // font scaling, so the system's text size doesn't change the panel.
  const title = t('changeFontSize');
  return (
    <View style={styles.panel}>
      <Text allowFontScaling={false} style={CommonStyles.p1}>
        {title}
      </Text>
      <View style={styles.row}>
        <Image source={Images.icoFontSizeS} />
        <Slider
          accessibilityLabel={title}
          style={styles.slider}
          minimumValue={0}
          maximumValue={4}
          step={1}
          value={fontScale}
          onValueChange={onFontScaleChange}
          minimumTrackTintColor={Colors.slider}
          maximumTrackTintColor={Colors.slider}
          thumbTintColor={colors.highlight}
          trackImage={Images.slideBarScale}
        />
        <Image source={Images.icoFontSizeL} />
      </View>
    </View>
  );
}

/**
 * These styles don't depend on the theme, so the panel is white in every theme. The translucent
 * screen colour lets the content underneath show through, which the preview needs. The extra
 * bottom padding keeps the slider clear of the system's safe area.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  backdrop: { flex: 1 },
  panel: {
    padding: Metrics.largeSpace,
    paddingBottom: Metrics.largeSpace + Metrics.bottomSafeAreaPadding,
    backgroundColor: Colors.white,
    opacity: 0.96,
  },
  row: { flexDirection: 'row', alignItems: 'center', marginTop: Metrics.smallSpace },
  slider: { flex: 1, height: 40, marginHorizontal: Metrics.smallSpace },
});
