/*
 * Draws the bar with the logo and the search button. The wrapper takes the taps that the search
 * button does not handle and uses them to close the keyboard.
 */
import { memo } from 'react';
import { Keyboard, TouchableWithoutFeedback, View } from 'react-native';
import { useIsTraditionalChinese } from '@/I18n/useIsTraditionalChinese';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedImage } from '@/Themes/ThemedImage';
import { ThemeImages } from '@/Themes/ThemeImages';
import { SearchButton } from './SearchButton';

/** The header of the news tabs, with the logo and the search button. A tap on it closes the keyboard. */
export const HomeHeader = memo(() => {
  const style = useThemeStyle(styles);
  const isTraditional = useIsTraditionalChinese();
  // With `accessible` on, screen readers would treat the whole header as one element, and the
  // search button in it could not be reached by itself.
  return (
    <TouchableWithoutFeedback accessible={false} focusable={false} onPress={Keyboard.dismiss}>
      <View style={style.row}>
        <ThemedImage
          source={isTraditional ? ThemeImages.logoHant : ThemeImages.logo}
          style={style.logo}
        />
        <SearchButton />
      </View>
    </TouchableWithoutFeedback>
  );
});

/**
 * Goes into both `height` and `paddingTop`, so the content keeps exactly
 * `vxSearchHeaderBarHeight`. Changing only one of the two would squeeze or stretch the row.
 */
const top = Metrics.statusBarHeight + Metrics.topSafeAreaPadding;

const styles = StyleFactory.createStyle(({ colors }) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: Metrics.vxSearchHeaderBarHeight + top,
    paddingTop: top,
    paddingHorizontal: Metrics.xsmallSpace,
    backgroundColor: colors.foreground,
  },
  logo: { width: 98, height: 40, marginRight: Metrics.xsmallSpace },
}));
