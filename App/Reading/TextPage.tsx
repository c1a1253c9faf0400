import { type ReactNode, useMemo, useRef, useState } from 'react';
import { type FlatListInstance, View } from 'react-native';
import { BlockContextProvider } from '@/Blocks';
import { BackToListingButton } from '@/Components/BackToListingButton';
import { List } from '@/Components/List/List';
import { PullRefresh } from '@/Components/List/PullRefresh';
import type { VisibilityTracker } from '@/Lists';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useBackToListing } from '@/Navigation/shortCut';
import type { CustomParams } from '@/Player';
import { useDispatch } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { PageFocusEffects } from './PageFocusEffects';
import { getRowKey, type TextRow } from './textRows';
import { useReadingProgress } from './useReadingProgress';
import { useScrollToComments } from './useScrollToComments';

/** Callbacks that track what the user does on a page. */
export type ReadingTracking = {
  link: (address: string) => void;
  reach: (row: TextRow) => void;
  reachEnd: () => void;
  backToListing: () => void;
};

/** Callbacks that do nothing, for pages without tracking. */
export const noTracking: ReadingTracking = {
  link() {},
  reach() {},
  reachEnd() {},
  backToListing() {},
};

type Props = {
  articleId: string;
  /** The id of the comment thread, if it differs from `articleId`. */
  threadId?: string;
  /**
   * Custom parameters for the ads and events of the page's videos. Memoize the object: a new one re-renders
   * all blocks.
   */
  videoParams?: CustomParams;
  rows: readonly TextRow[];
  /** Notifies the rows when they become visible or hidden. */
  visibility: VisibilityTracker;
  tracking: ReadingTracking;
  onRefresh: () => void;
  /** Called when the user taps an image. By default, the article's image viewer opens. */
  openImage?: (mediaId: string) => void;
  /** Called when the visible rows change. `lastVisible` is the index of the last visible row. */
  onVisibleRowsChange?: (lastVisible: number, rows: readonly TextRow[]) => void;
  /** Elements that float over the text, for example reaction buttons. */
  children?: ReactNode;
};

/** The screen of an article or post: its text, then its comments. */
export function TextPage({
  articleId,
  threadId = articleId,
  videoParams,
  rows,
  visibility,
  tracking,
  onRefresh,
  openImage,
  onVisibleRowsChange,
  children,
}: Props) {
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const backToListing = useBackToListing();

  const { updateProgress, isEndVisible } = useReadingProgress({
    rows,
    onReach: tracking.reach,
    onReachEnd: tracking.reachEnd,
  });
  const list = useRef<FlatListInstance>(null);
  const { scrollProps, showComments } = useScrollToComments({ list, rows, visibility });
  const [refreshing, setRefreshing] = useState(false);
  const refresh = () => {
    onRefresh();
    setRefreshing(true);
    setTimeout(setRefreshing, 500, false);
  };

  const { link } = tracking;
  const host = useMemo(
    () => ({
      articleId,
      openImage,
      videoParams,
      onLink: link,
      openEmbeddedLink: (address: string) =>
        dispatch(NavigationActions.navigateToDeeplinkScreen(address)),
    }),
    [articleId, openImage, videoParams, link, dispatch],
  );
  return (
    <View style={style.page}>
      <PageFocusEffects {...{ threadId, visibility, showComments }} />
      <BlockContextProvider value={host}>
        <List
          ref={list}
          {...scrollProps}
          data={rows}
          renderItem={renderRow}
          keyExtractor={getRowKey}
          contentContainerStyle={backToListing && style.contentAboveBackButton}
          // Keeps the scroll position when rows above the visible one are inserted or grow.
          maintainVisibleContentPosition={{ minIndexForVisible: 0 }}
          refreshControl={<PullRefresh refreshing={refreshing} onRefresh={refresh} />}
          onViewableItemsChanged={({ viewableItems }) => {
            const visibleIndexes = viewableItems.map(({ index }) => index ?? 0);
            visibility.update(visibleIndexes);
            updateProgress(visibleIndexes);
            onVisibleRowsChange?.(visibleIndexes.at(-1) ?? 0, rows);
          }}
        />
      </BlockContextProvider>
      {children}
      {backToListing && isEndVisible && (
        <BackToListingButton
          style={style.backButton}
          onPress={() => {
            tracking.backToListing();
            backToListing();
          }}
        />
      )}
    </View>
  );
}

const renderRow = ({ item }: { item: TextRow }) => item.element;

const styles = StyleFactory.createStyle(({ colors }) => ({
  page: { flex: 1, backgroundColor: colors.background },
  contentAboveBackButton: { paddingBottom: 50 },
  backButton: { position: 'absolute', bottom: 5, alignSelf: 'center' },
}));
