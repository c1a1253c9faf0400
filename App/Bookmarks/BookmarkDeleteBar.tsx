/*
 * Shows the delete button below the bookmarks and runs the deletion. The store's selection
 * determines the label and whether the button is enabled. A press reads the store again, fixes the
 * list of bookmarks and asks for confirmation, and only then is the remove action dispatched. The
 * bar also passes the loading state of the bookmark IDs to `useAutoRetry`, together with the
 * action that requests them.
 */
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
import { canDeleteAllSelector, getAllBookmarks, getArticleIDs } from './BookmarkSelectors';

const FOOTER_HEIGHT = 48;
/**
 * The position of "confirm" in the dialog's `options`. Change both together, or another button
 * deletes the bookmarks.
 */
const CONFIRM = 1;

/** The button that deletes the selected bookmarks. If no bookmark is selected, the button deletes all bookmarks. */
export function BookmarkDeleteBar() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  // Gives access to the state at the time of the press, without rendering again on each change.
  const { getState } = useStore();
  const showActionSheet = useActionSheet();
  const hasSelection = useSelector(({ bookmark }) =>
    bookmark.articles.some(({ isSelectedForRemove }) => isSelectedForRemove),
  );
  // A selection is enough to enable the button, even when deleting everything is not possible.
  const isDisabled = !useSelector(canDeleteAllSelector) && !hasSelection;
  // `isSync` takes precedence: once it is set, the state is "loaded" even during another fetch.
  // Neither flag set counts as "failed".
  const loadState = useSelector(({ bookmark: { isSync, fetching } }) => {
    if (isSync) return 'loaded';
    return fetching ? 'loading' : 'failed';
  });
  useAutoRetry(loadState, () => dispatch(BookmarkActions.getBookmarkArticleIds()));
  const label = t(hasSelection ? 'delete' : 'deleteAll');

  const confirmAndDelete = () => {
    // Read the selection before the dialog opens, so that the user confirms exactly what is selected now.
    const selected = getArticleIDs(getState())(true);
    // An empty selection means all bookmarks. The title below depends on the same list, so it
    // matches what will be deleted.
    const bookmarks = selected.length ? selected : getAllBookmarks(getState().bookmark);
    showActionSheet(
      {
        title: t(selected.length ? 'deleteBookmark' : 'deleteAllBookmark'),
        options: [t('cancel'), t('confirm')],
        cancelButtonIndex: 0,
        destructiveButtonIndex: CONFIRM,
      },
      (index) => {
        // Any other index, such as 0 for "cancel", leaves the bookmarks alone. The list was fixed
        // before the dialog opened, so later changes to the selection don't affect it.
        if (index === CONFIRM) dispatch(BookmarkActions.removeBookmarkArticles(bookmarks));
      },
    );
  };

  return (
    <View style={style.bar}>
      <Button
        label={label}
        disabled={isDisabled}
        onPress={confirmAndDelete}
        style={[style.button, isDisabled && style.disabled]}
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
  disabled: { opacity: 0.5 },
  icon: {
    width: Metrics.smallIconDimen,
    height: Metrics.smallIconDimen,
    marginRight: 8,
    tintColor: colors.primaryText,
  },
  text: style.p1,
}));
