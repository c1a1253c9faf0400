import { Image, Text, View } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** A message that the article doesn't exist. Also shown in empty lists. */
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
  // Overrides the gray of `display11BlankPageTxt`, which has too little contrast.
  text: { ...CommonStyles.display11BlankPageTxt, marginTop: 10, color: colors.secondaryText },
}));
