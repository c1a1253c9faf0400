import { Image, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useActionSheet } from '@/Components/useActionSheet';
import { useTranslate } from '@/I18n/translator';
import { useAutoRetry } from '@/Platform/Network/autoRetry';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { BookmarkActions } from './BookmarkRedux';
import { getAllBookmarks, getArticleIDs, getIsListUpToDate } from './BookmarkSelectors';

const FOOTER_HEIGHT = 48;
const CONFIRM = 1;

/**
 * Deletes what is marked; without marks, everything. That rests until he can know what is left: a second tap after
 * a deletion would take all the others.
 */
export function BookmarkDeleteBar() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { getState } = useStore();
  const showActionSheet = useActionSheet();
  const hasMarks = useSelector(({ bookmark }) =>
    bookmark.articles.some(({ isSelectedForRemove }) => isSelectedForRemove),
  );
  const isResting = !useSelector(getIsListUpToDate) && !hasMarks;
  const idsAre = useSelector(({ bookmark: { isSync, fetching } }) => {
    if (isSync) return 'loaded';
    return fetching ? 'loading' : 'failed';
  });
  useAutoRetry(idsAre, () => dispatch(BookmarkActions.getBookmarkArticleIds()));
  const label = t(hasMarks ? 'delete' : 'deleteAll');

  const askAndDelete = () => {
    // Taken now: what the reader agrees to is what he saw when he was asked.
    const marked = getArticleIDs(getState())(true);
    const gone = marked.length ? marked : getAllBookmarks(getState().bookmark);
    showActionSheet(
      {
        title: t(marked.length ? 'deleteBookmark' : 'deleteAllBookmark'),
        options: [t('cancel'), t('confirm')],
        cancelButtonIndex: 0,
        destructiveButtonIndex: CONFIRM,
      },
      (chosen) => {
        if (chosen === CONFIRM) dispatch(BookmarkActions.removeBookmarkArticles(gone));
      },
    );
  };

  return (
    <View style={style.bar}>
      <Button
        label={label}
        disabled={isResting}
        onPress={askAndDelete}
        style={[style.button, isResting && style.resting]}
      >
        <Image source={Images.icoTrash} style={style.icon} />
        <Text allowFontScaling={false} style={style.text}>
          {label}
        </Text>
      </Button>
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  bar: {
    height: FOOTER_HEIGHT,
    flexDirection: 'row',
    justifyContent: 'flex-end',
    borderTopWidth: 1,
    borderTopColor: colors.divider,
    backgroundColor: colors.foreground2,
  },
  button: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 24 },
  resting: { opacity: 0.5 },
  icon: {
    width: Metrics.smallIconDimen,
    height: Metrics.smallIconDimen,
    marginRight: 8,
    tintColor: colors.primaryText,
  },
  text: style.p1,
}));
