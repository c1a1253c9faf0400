/*
 * Connects the comment sheet's state in the store to a sliding sheet with a list of comments and
 * an input bar. The store names an article and the screen that opened it; that pair decides
 * whether the sheet is open, whether it is hidden for now, and what its content loads. The content
 * gets finished row elements from a hook, so the list merely places them. The bar and the empty
 * state read the store themselves, which keeps their updates away from the list.
 */
import { type ReactElement, useCallback, useRef } from 'react';
import { type FlatListInstance, View } from 'react-native';
import { List } from '@/Components/List/List';
import { Spinner } from '@/Components/Loading/Spinner';
import { RetryButton } from '@/Components/RetryButton';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useTranslate } from '@/I18n/translator';
import { isScreenOpen } from '@/Navigation/NavigationHelpers';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ArticleActionBar } from './ArticleActionBar';
import { isCommentLoadErrorSelector, isFetchingCommentsSelector } from './CommentSelectors';
import { CommentSheetActions, type OpenedComments } from './CommentSheetRedux';
import { SlidingSheet } from './SlidingSheet';
import { useCommentBar } from './useCommentBar';
import { useStoredCommentRows } from './useCommentRows';
import { useNewCommentListener } from './useShowCommentsWhileWriting';

/** An article's comments, in a sheet above the screen that opened it. */
export function CommentSheet() {
  const t = useTranslate();
  const dispatch = useDispatch();
  // An opened article counts only while its screen is still open in the navigation state. Once
  // that screen is gone, this gives null and the sheet closes, even though no `closeComment` was
  // dispatched.
  const opened = useSelector(({ ui, navigation }) => {
    const { opened } = ui.commentSheet;
    return opened && isScreenOpen(navigation, opened.screenKey) ? opened : null;
  });
  // If another screen is focused above the opener, the sheet is hidden but stays open, so its
  // content survives until the user comes back. With nothing opened, the comparison below also
  // yields hidden, which is harmless because `isOpen` is false.
  const focusedScreenKey = useSelector(({ navigation }) => navigation.currentRouteKey);
  return (
    <SlidingSheet
      title={t('comment')}
      isOpen={opened !== null}
      isHidden={opened?.screenKey !== focusedScreenKey}
      onClose={() => dispatch(CommentSheetActions.closeComment())}
    >
      {opened && <SheetContent key={opened.article.articleId} {...opened} />}
    </SlidingSheet>
  );
}

/**
 * Keyed by article id in the parent, so opening a different article mounts a new list and bar
 * instead of reusing the scroll position and local state of the previous one.
 */
function SheetContent({ article, screenKey }: OpenedComments) {
  const style = useThemeStyle(styles);
  const { rows, reload } = useStoredCommentRows(screenKey, article);
  const list = useRef<FlatListInstance>(null);
  // Reads the ref when called, not when created, so it can keep one identity across renders and
  // does nothing while the list is unmounted.
  const scrollToTop = useCallback(
    () => list.current?.scrollToOffset({ offset: 0, animated: false }),
    [],
  );
  useNewCommentListener(article.articleId, scrollToTop);
  return (
    <View style={style.content}>
      <View style={style.content}>
        <List
          ref={list}
          data={rows}
          renderItem={renderRow}
          keyExtractor={getRowKey}
          ListEmptyComponent={<EmptyThread articleId={article.articleId} onRetry={reload} />}
          contentContainerStyle={style.rows}
        />
        <ToastContainer />
      </View>
      <SheetCommentBar article={article} screenKey={screenKey} />
    </View>
  );
}

/** The comment bar. A separate component, so that the comments don't re-render with each key press. */
function SheetCommentBar({ article, screenKey }: OpenedComments) {
  return <ArticleActionBar {...useCommentBar(screenKey, article)} article={article} isInModel />;
}

/** Shown if there are no comments: a spinner while they load, or a retry button after an error. */
function EmptyThread({ articleId, onRetry }: { articleId: string; onRetry: () => void }) {
  const style = useThemeStyle(styles);
  const isLoading = useSelector((state) => isFetchingCommentsSelector(state)(articleId));
  const isMissing = useSelector((state) => isCommentLoadErrorSelector(state)(articleId));
  // Loading is checked before the error, so a retry shows the spinner even if the earlier error is
  // still set. With neither, the result is false and the list stays blank.
  if (isLoading) return <Spinner style={style.content} />;
  return isMissing && <RetryButton onPress={onRetry} />;
}

const renderRow = ({ item }: { item: ReactElement }) => item;
/**
 * The rows are elements that carry their own keys. An element without a key would become the
 * string "null", so two of those would collide.
 */
const getRowKey = ({ key }: ReactElement) => String(key);

const styles = StyleFactory.createStyle(({ colors }) => ({
  content: { flex: 1, backgroundColor: colors.background },
  rows: { flexGrow: 1, paddingBottom: Metrics.spaceVertical },
}));
