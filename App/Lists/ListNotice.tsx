import { Image, StyleSheet, Text, View } from 'react-native';
import { TryAgain } from '@/Components/TryAgain';
import { type PlainTextKey, useTexts } from '@/I18n/translator';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { CommonListRecord } from './CommonListRedux';

type Props = {
  list: CommonListRecord;
  /** There is nothing more to wait for. */
  isComplete?: boolean;
  emptyText: PlainTextKey;
  onTryAgain: () => void;
};

/** Lies over a list without entries and says why it has none; the list goes on loading below. */
export function ListNotice({
  list: { listItemInfos, fetching, error, isEndOfList },
  isComplete = isEndOfList,
  emptyText,
  onTryAgain,
}: Props) {
  const t = useTexts();
  const style = useThemeStyle(styles);
  if (listItemInfos.length > 0 || fetching) return null;
  if (error !== null) {
    return <TryAgain reason="networkIssue" onPress={onTryAgain} style={style.notice} />;
  }
  return (
    isComplete && (
      <View style={style.notice}>
        <Image source={Images.icoBookmarkBlank} style={style.picture} />
        <Text style={style.text}>{t(emptyText)}</Text>
      </View>
    )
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
