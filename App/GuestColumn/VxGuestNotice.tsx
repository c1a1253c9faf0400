/*
 * Shows two paragraphs of small justified text one below the other, both in the secondary text
 * color.
 */
import { Text, View } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** The disclaimer below a post, in Chinese and English. */
export function VxGuestNotice() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  // The two texts have separate translation keys and are both rendered, so neither takes the place
  // of the other.
  return (
    <View style={style.box}>
      <Text allowFontScaling={false} style={style.text}>
        {t('vxGuestCopyright')}
      </Text>
      <Text allowFontScaling={false} style={[style.text, style.english]}>
        {t('vxGuestCopyrightEnglish')}
      </Text>
    </View>
  );
}

/**
 * `english` is applied on top of `text` and holds only the difference, the gap between the
 * paragraphs.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  box: { margin: 20, marginBottom: 40 },
  text: {
    ...getTypefaceStyle('PingFangSC-Regular'),
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'justify',
    color: colors.secondaryText,
  },
  english: { marginTop: 16 },
}));
