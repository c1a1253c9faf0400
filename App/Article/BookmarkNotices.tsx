import { Image, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTexts } from '@/I18n/translator';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/*
 * They lie over the list, which goes on loading below them.
 */

export function NoBookmarks() {
  const t = useTexts();
  const style = useThemeStyle(styles);
  return (
    <View style={style.notice}>
      <Image source={Images.icoBookmarkBlank} style={style.picture} />
      <Text style={style.text}>{t('emptyBookmark')}</Text>
    </View>
  );
}

/** A tap asks again. */
export function BookmarksFailed({ onPress }: { onPress: () => void }) {
  const t = useTexts();
  const style = useThemeStyle(styles);
  return (
    <Button label={t('networkIssue')} onPress={onPress} style={style.notice}>
      <Text style={style.text}>{t('networkIssue')}</Text>
    </Button>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  notice: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.background,
  },
  picture: { width: 64, height: 64, tintColor: colors.secondaryText2 },
  text: { ...CommonStyles.display11BlankPageTxt, marginTop: 10 },
}));
