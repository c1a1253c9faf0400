/*
 * Shows an image and a message centered below it. The text comes from the app configuration in the
 * store, with a translated default behind it.
 */
import { Image, Text, View } from 'react-native';
import { parseStringWithNewLines } from '@/Components/Text/FormattedTextUtils';
import { useTranslate } from '@/I18n/translator';
import { useSelector } from '@/Store/hooks';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** Shown instead of the programmes while their server is under maintenance. */
export function OttMaintenanceMessage() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  // Undefined if the configuration lacks any of these levels. The `||` below then picks the
  // default, and it does the same for an empty message.
  const message = useSelector(({ app }) => app.appConfig.video?.maintenance?.displayMessage);
  return (
    <View style={style.notice}>
      <Image source={Images.ottServerMaintenance} />
      <Text allowFontScaling={false} style={style.text}>
        {parseStringWithNewLines(message || t('defaultMaintenanceMessage'))}
      </Text>
    </View>
  );
}

/**
 * The dark color is written out here because it doesn't come from the palette.
 */
const styles = StyleFactory.createStyle(({ colors, getValue }) => ({
  notice: { alignItems: 'center' },
  text: {
    ...CommonStyles.h3Bold,
    color: getValue({ light: colors.secondaryText, dark: '#d1dafc' }),
  },
}));
