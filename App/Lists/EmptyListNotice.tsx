/*
 * Draws the placeholder for an empty list. The caller passes a translation key, and both the
 * translation and the theme colours are resolved during render.
 */
import { Image, Text, View } from 'react-native';
import { type PlainTextKey, useTranslate } from '@/I18n/translator';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** A centered icon and text for a list without entries. */
export function EmptyListNotice({ text }: { text: PlainTextKey }) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  return (
    <View style={style.notice}>
      <Image source={Images.icoBookmarkBlank} style={style.icon} />
      <Text style={style.text}>{t(text)}</Text>
    </View>
  );
}

/**
 * `flexGrow` lets the notice take the free height of its container; without free height there is
 * no room for the vertical centring.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  notice: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 64, height: 64, tintColor: colors.secondaryText2 },
  text: { ...CommonStyles.display11BlankPageTxt, marginTop: 10, color: colors.secondaryText },
}));
