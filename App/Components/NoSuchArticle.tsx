import { Image, Text, View } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** In the place of what the server does not have, and of lists without an entry. */
export function NoSuchArticle() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  return (
    <View style={style.page}>
      <Image source={Images.icoArticleBlank} />
      <Text allowFontScaling={false} style={style.text}>
        {t('noSuchArticle')}
      </Text>
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  page: { flexGrow: 1, minHeight: 160, alignItems: 'center', justifyContent: 'center' },
  // The grey of blank pages is too faint to be read.
  text: { ...CommonStyles.display11BlankPageTxt, marginTop: 10, color: colors.secondaryText },
}));
