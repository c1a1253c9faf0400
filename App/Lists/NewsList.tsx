import {
  memo,
  type ReactElement,
  type Ref,
  useCallback,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import { type FlatListInstance, PixelRatio, StyleSheet } from 'react-native';
import { isSignedOn } from '@/Account';
import { List, type ListProps } from '@/Components/List/List';
import { fastScrollListProps } from '@/Components/List/listProps';
import { PullRefresh } from '@/Components/List/PullRefresh';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { NoSuchArticle } from '@/Components/NoSuchArticle';
import { os } from '@/Platform/os';
import { useSelector, useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { getItemsAction } from './CommonListSagas';
import { getListFromState } from './CommonListSelectors';
import { createListTracking } from './ListTracking';
import { getListKind, type ListParams } from './listKinds';
import { getRowKeys, isListEntry, type ListRow } from './listRows';
import { NewsListRow } from './NewsListRow';
import { NewsListSkeleton } from './NewsListSkeleton';
import type { ListContext, RowProps } from './rowKinds';
import { useListContext } from './useListContext';
import { useListLoading } from './useListLoading';
import { useListRows } from './useListRows';
import { createVisibilityTracker } from './visibility';

export type NewsListHandle = { scrollToTopAndRefresh(): void };

type Props = ListParams & {
  ref?: Ref<NewsListHandle>;
  /** The channel's name; reports carry it. */
  categoryName?: string;
  /** The reader sees this list. */
  isActive: boolean;
  /** Cards with pictures first, or plain items with titles first. */
  layout?: ListContext['layout'];
  /** Draws entries in the screen's own way; what it gives nothing for is drawn as everywhere. */
  renderRow?: (row: RowProps) => ReactElement | undefined;
  /** Stands above the first entry. */
  header?: ReactElement;
  /** In the place of the entries where there are none. */
  emptyNotice?: ReactElement;
  /** Where the sign of a refresh stands when something covers the list's upper edge. */
  progressViewOffset?: number;
  /** Follows the scrolling, for bars that hide. */
  scrollProps?: Partial<ListProps<ListRow>>;
};

/**
 * The news of a channel: loads, pages, refreshes, and opens what is tapped. Its rows are many: give it the
 * same props, and it is not drawn again while another screen opens over it.
 */
export const NewsList = memo(function NewsList({
  ref,
  categoryName,
  isActive,
  layout = 'cards',
  renderRow,
  header,
  emptyNotice = <NoSuchArticle />,
  progressViewOffset,
  scrollProps,
  ...listParams
}: Props) {
  const params = useSame(listParams);
  const { listType } = params;
  const list = useRef<FlatListInstance>(null);
  const entries = useListRows(params);
  const keys = useMemo(() => getRowKeys(entries), [entries]);
  const keyOf = useCallback((_: ListRow, index: number) => keys[index] ?? '', [keys]);
  const isEndOfList = useSelector((state) => getListFromState(state, params).isEndOfList);
  const problem = useSelector((state) => {
    const { error, fetching } = getListFromState(state, params);
    return fetching ? null : error;
  });
  const isOver = useIsOver(params);

  const { trackingConfig: reports } = getListKind(listType);
  const { getState } = useStore();
  const isPlain = layout === 'plain';
  const tracking = useMemo(
    () =>
      createListTracking({
        reports,
        categoryName,
        isPlain,
        getBucketId: () => getState().app.bucketId,
      }),
    [reports, categoryName, isPlain, getState],
  );
  const { refreshing, refresh, readTo, scrollTo, tryAgain, askAgain, scrollToTop } = useListLoading(
    { params, entries, isSeen: isActive, list, tracking },
  );
  useImperativeHandle(
    ref,
    () => ({
      scrollToTopAndRefresh: () => {
        // Under an article the list stays as the reader left it.
        if (!isActive) return;
        // At once: on a long way up the new first page would find the reader at its end and ask for more.
        scrollToTop(false);
        refresh();
      },
    }),
    [isActive, scrollToTop, refresh],
  );

  const [visibility] = useState(createVisibilityTracker);
  useEffect(() => visibility.setSeen(isActive), [visibility, isActive]);
  /** Reached when the reader comes to see the list. */
  const waiting = useRef<Parameters<typeof tracking.reach>[0]>([]);
  /** Its place: an ad or a carousel may stand above it. */
  const firstNews = entries.findIndex(isListEntry);
  const reach = (inSight: typeof waiting.current) => {
    tracking.reach(inSight);
    // The list begins anew when he comes back to it. At its top nothing moves then that would tell.
    const isAtTop = inSight.some(({ at }) => at === firstNews);
    waiting.current = isAtTop ? inSight.filter(({ entry }) => isListEntry(entry)) : [];
  };
  const reachWaiting = useEffectEvent(() => {
    if (waiting.current.length > 0) reach(waiting.current);
  });
  useEffect(() => {
    if (isActive) reachWaiting();
  }, [isActive]);
  const context = useListContext({ params, layout, categoryName, tracking, visibility });
  const renderItem = useCallback(
    ({ item, index }: { item: ListRow; index: number }) =>
      (isListEntry(item) && renderRow?.({ entry: item, index, list: context })) || (
        <NewsListRow entry={item} index={index} list={context} />
      ),
    [context, renderRow],
  );

  const toCome = {
    problem,
    reason: 'networkIssue',
    onAutoRetry: askAgain,
    onPress: tryAgain,
  } as const;
  return (
    <List
      {...fastScrollListProps}
      ref={list}
      data={entries}
      renderItem={renderItem}
      keyExtractor={keyOf}
      maintainVisibleContentPosition={staysInPlace}
      ListHeaderComponent={header}
      contentContainerStyle={entries.length === 0 && styles.empty}
      ListEmptyComponent={
        isOver ? (
          emptyNotice
        ) : (
          <LoadingOrError {...toCome}>
            <NewsListSkeleton listType={listType} />
          </LoadingOrError>
        )
      }
      ListFooterComponent={
        entries.length && !isEndOfList ? (
          <LoadingOrError key={entries.length} {...toCome}>
            <NextPage params={params} />
          </LoadingOrError>
        ) : undefined
      }
      refreshControl={
        <PullRefresh
          refreshing={refreshing}
          onRefresh={refresh}
          progressViewOffset={progressViewOffset}
        />
      }
      onViewableItemsChanged={({ viewableItems }) => {
        const inSight = viewableItems.map(({ item, index }) => ({ entry: item, at: index ?? 0 }));
        const [first] = inSight;
        const last = inSight.at(-1);
        if (!first || !last) return;
        visibility.update(inSight.map(({ at }) => at));
        // What lies under another screen is reached when the reader comes to see it.
        if (isActive) reach(inSight);
        else waiting.current = inSight;
        readTo(last.at);
      }}
      {...scrollProps}
      onScroll={(event) => {
        scrollTo(event.nativeEvent.contentOffset.y);
        scrollProps?.onScroll?.(event);
      }}
    />
  );
});

/** What comes in above the row that is read leaves it where it is. At the top, the newest is shown. */
const staysInPlace = {
  minIndexForVisible: 0,
  autoscrollToTopThreshold:
    // Android counts pixels here.
    os === 'android'
      ? PixelRatio.getPixelSizeForLayoutSize(Metrics.vxHeaderHeight)
      : Metrics.vxHeaderHeight,
};

/** Asks by itself whether it is on its way: the list isn't drawn again for that. */
function NextPage({ params }: { params: ListParams }) {
  const isLoading = useSelector((state) => getListFromState(state, params).fetching);
  return <ListLoadingFooter isLoading={isLoading} />;
}

/** No entry is on its way, nor will any come. */
function useIsOver(params: ListParams): boolean {
  const canBeAsked = useMemo(() => getItemsAction(params, null) !== null, [params]);
  // Who is signed out has nothing to wait for in a list that only members have.
  const isOthers = useSelector(
    ({ auth }) => getListKind(params.listType).isPersonal && !isSignedOn(auth),
  );
  return useSelector((state) => {
    const { fetching, error, isEndOfList } = getListFromState(state, params);
    return !fetching && (isOthers || (error === null && (isEndOfList || !canBeAsked)));
  });
}

/** The same object for as long as it says the same: another one would load the list anew. */
function useSame(params: ListParams): ListParams {
  const words = JSON.stringify(params);
  return useMemo(() => JSON.parse(words), [words]);
}

// What says that there are none stands in the middle.
const styles = StyleSheet.create({ empty: { flexGrow: 1 } });
