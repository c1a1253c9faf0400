import { Text } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/**
 * Font scaling is off, so the text stays at size 16 whatever font size is set on the device.
 */
export function CopyrightNotice() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  return (
    <Text allowFontScaling={false} style={style.copyright}>
      {t('copyright')}
    </Text>
  );
}

/** Heading of the related articles. */
export function RelatedArticlesTitle() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  return (
    <Text allowFontScaling={false} style={style.relatedTitle}>
      {t('suggestArticles')}
    </Text>
  );
}

/**
 * The notice has equal margins on both sides; the title sets just a left one.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  copyright: {
    ...getTypefaceStyle('PingFangSC-Regular'),
    marginTop: 20,
    marginBottom: 40,
    marginHorizontal: Metrics.articleDetail.blockHorizontalMargin,
    fontSize: 16,
    lineHeight: 27,
    textAlign: 'justify',
    color: colors.secondaryText,
  },
  relatedTitle: {
    ...style.p1,
    marginTop: 20,
    marginBottom: 8,
    marginLeft: Metrics.spaceHorizontal,
  },
}));
