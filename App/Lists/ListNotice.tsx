import { Image, StyleSheet, Text, View } from 'react-native';
import { isSignedOn } from '@/Account';
import { type PlainTextKey, useTexts } from '@/I18n/translator';
import { useSelector } from '@/Store/hooks';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { getListFromState } from './CommonListSelectors';
import { kindOf } from './listKinds';

type Props = {
  listType: string;
  emptyText: PlainTextKey;
};

/** Lies over a list that is empty and says so; the list goes on loading below. */
export function ListNotice({ listType, emptyText }: Props) {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const { listItemInfos, fetching, error, isEndOfList } = useSelector((state) =>
    getListFromState(state, { listType }),
  );
  // Who is signed out has nothing to wait for in a list that only members have.
  const isOver = useSelector(({ auth }) => kindOf(listType).isOwn && !isSignedOn(auth));
  if (listItemInfos.length > 0 || fetching || error !== null) return null;
  return (
    (isEndOfList || isOver) && (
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
  text: { ...CommonStyles.display11BlankPageTxt, marginTop: 10, color: colors.secondaryText },
}));
