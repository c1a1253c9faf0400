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
import { PageSight } from './PageSight';
import { getRowKey, type TextRow } from './textRows';
import { useReach } from './useReach';
import { useScrollToComments } from './useScrollToComments';
import { useSteadyText } from './useSteadyText';

/** What a page reports of its reader. */
export type ReadingTracking = {
  link: (address: string) => void;
  reach: (row: TextRow) => void;
  reachEnd: () => void;
  backToListing: () => void;
};

/** For a page whose reader is followed by nobody. */
export const noTracking: ReadingTracking = {
  link() {},
  reach() {},
  reachEnd() {},
  backToListing() {},
};

type Props = {
  /** What is read. */
  articleId: string;
  /** Where the comments below are filed, when that is not the article itself. */
  threadId?: string;
  /** What the videos on it say of themselves. Give it the same object every time. */
  videoParams?: CustomParams;
  rows: readonly TextRow[];
  /** For the rows that want to know whether they are in sight. */
  visibility: VisibilityTracker;
  reports: ReadingTracking;
  onRefresh: () => void;
  /** Opens a picture of the text; without it those of the article. */
  openPicture?: (mediaId: string) => void;
  /** Takes the position of the lowest row in sight among those that are shown, whenever the page has moved. */
  onMove?: (lowest: number, shown: readonly TextRow[]) => void;
  /** Floats over the text. */
  children?: ReactNode;
};

/** A long text with its comments, from the top down to where the way back to the listing waits. */
export function TextPage({
  articleId,
  threadId = articleId,
  videoParams,
  rows: current,
  visibility,
  reports,
  onRefresh,
  openPicture,
  onMove,
  children,
}: Props) {
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const backToListing = useBackToListing();

  const { rows, follow } = useSteadyText(current);
  const { reach, isEndInSight } = useReach({
    rows,
    onReach: reports.reach,
    onReachEnd: reports.reachEnd,
  });
  const list = useRef<FlatListInstance>(null);
  const { scrolling, showComments } = useScrollToComments({ list, rows, visibility });
  const [refreshing, setRefreshing] = useState(false);
  const refresh = () => {
    onRefresh();
    setRefreshing(true);
    setTimeout(setRefreshing, 500, false);
  };

  const { link } = reports;
  const host = useMemo(
    () => ({
      articleId,
      openImage: openPicture,
      videoParams,
      onLink: link,
      openEmbeddedLink: (address: string) =>
        dispatch(NavigationActions.navigateToDeeplinkScreen(address)),
    }),
    [articleId, openPicture, videoParams, link, dispatch],
  );
  return (
    <View style={style.page}>
      <PageSight {...{ threadId, visibility, showComments }} />
      <BlockContextProvider value={host}>
        <List
          ref={list}
          {...scrolling}
          data={rows}
          renderItem={renderRow}
          keyExtractor={getRowKey}
          contentContainerStyle={backToListing && style.roomForShortCut}
          // What grows or arrives above the line that is read leaves that line where it is.
          maintainVisibleContentPosition={{ minIndexForVisible: 0 }}
          refreshControl={<PullRefresh refreshing={refreshing} onRefresh={refresh} />}
          onViewableItemsChanged={({ viewableItems }) => {
            const inSight = viewableItems.map(({ index }) => index ?? 0);
            follow(inSight);
            visibility.update(inSight);
            reach(inSight);
            onMove?.(inSight.at(-1) ?? 0, rows);
          }}
        />
      </BlockContextProvider>
      {children}
      {backToListing && isEndInSight && (
        <BackToListingButton
          style={style.shortCut}
          onPress={() => {
            reports.backToListing();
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
  roomForShortCut: { paddingBottom: 50 },
  shortCut: { position: 'absolute', bottom: 5, alignSelf: 'center' },
}));
