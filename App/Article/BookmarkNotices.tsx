/*
 * Two notices for the bookmark list: one for an empty list, one for a failed load with a button to
 * try again. Both use the same `notice` style.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { TryAgain } from '@/Components/TryAgain';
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

/**
 * `onPress` is the retry and comes from the caller; nothing is loaded here.
 */
export const BookmarksFailed = ({ onPress }: { onPress: () => void }) => (
  <TryAgain reason="networkIssue" onPress={onPress} style={useThemeStyle(styles).notice} />
);

/**
 * `notice` fills its parent and centres its content. Its background colour is needed to hide the
 * list underneath.
 */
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
