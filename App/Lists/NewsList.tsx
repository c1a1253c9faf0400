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
import { hasSsoSession } from '@/Account';
import { List, type ListProps } from '@/Components/List/List';
import { fastScrollListProps } from '@/Components/List/listProps';
import { PullRefresh } from '@/Components/List/PullRefresh';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { NoSuchArticle } from '@/Components/NoSuchArticle';
import { os } from '@/Platform/os';
import { useSelector, useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { createListRequestAction } from './CommonListSagas';
import { getListFromState } from './CommonListSelectors';
import { createListTracking } from './ListTracking';
import { getListKind, type ListParams } from './listKinds';
import { getRowKeys, isListEntry, type ListRow } from './listRows';
import { NewsListRow } from './NewsListRow';
import { NewsListSkeleton } from './NewsListSkeleton';
import type { RowProps, SharedRowProps } from './rowKinds';
import { useListLoading } from './useListLoading';
import { useListRows } from './useListRows';
import { useSharedRowProps } from './useSharedRowProps';
import { createVisibilityTracker } from './visibility';

export type NewsListHandle = { scrollToTopAndRefresh(): void };

type Props = ListParams & {
  ref?: Ref<NewsListHandle>;
  /** Name of the channel in analytics events. */
  categoryName?: string;
  /** Whether the list's screen or tab is focused. */
  isActive: boolean;
  /** `cards` (default): entries start with the image. `plain`: entries start with the title. */
  layout?: SharedRowProps['layout'];
  /** Replaces the default row of an entry. Return undefined to keep the default row. */
  renderRow?: (row: RowProps) => ReactElement | undefined;
  /** Rendered above the first entry. */
  header?: ReactElement;
  /** Shown if the list is empty. */
  emptyNotice?: ReactElement;
  /** Position of the refresh spinner, for lists whose top edge is covered by a header. */
  progressViewOffset?: number;
  /** Props of the underlying list, for example to hide a bar while the user scrolls. */
  scrollProps?: Partial<ListProps<ListRow>>;
};

/** A list of articles and other entries. Memoize the props, otherwise all rows re-render when a screen opens. */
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
  const params = useStableParams(listParams);
  const { listType } = params;
  const listRef = useRef<FlatListInstance>(null);
  const entries = useListRows(params);
  const keys = useMemo(() => getRowKeys(entries), [entries]);
  const getRowKey = useCallback((_: ListRow, index: number) => keys[index] ?? '', [keys]);
  const isEndOfList = useSelector((state) => getListFromState(state, params).isEndOfList);
  const problem = useSelector((state) => {
    const { error, fetching } = getListFromState(state, params);
    return fetching ? null : error;
  });
  const isFinished = useHasLoadedAllPages(params);

  const { trackingConfig } = getListKind(listType);
  const { getState } = useStore();
  const isPlain = layout === 'plain';
  const tracking = useMemo(
    () =>
      createListTracking({
        trackingConfig,
        categoryName,
        isPlain,
        getBucketId: () => getState().app.bucketId,
      }),
    [trackingConfig, categoryName, isPlain, getState],
  );
  const {
    refreshing,
    refresh,
    updateLastVisibleRow,
    updateScrollOffset,
    retry,
    retryAutomatically,
    scrollToTop,
  } = useListLoading({ params, entries, isActive, listRef, tracking });
  useImperativeHandle(
    ref,
    () => ({
      scrollToTopAndRefresh: () => {
        // Do nothing while an article covers the list, so that the list keeps its scroll position.
        if (!isActive) return;
        // Don't animate, because the list would request the next page while the last rows are still visible.
        scrollToTop(false);
        refresh();
      },
    }),
    [isActive, scrollToTop, refresh],
  );

  const [visibility] = useState(createVisibilityTracker);
  useEffect(() => visibility.setVisible(isActive), [visibility, isActive]);
  /** Visible rows that are not tracked yet. Their Reach events are sent when the list becomes active. */
  const pendingRowsRef = useRef<Parameters<typeof tracking.reach>[0]>([]);
  /** Index of the first entry. Ads and carousels can be above it. */
  const firstEntryIndex = entries.findIndex(isListEntry);
  const reach = (visibleRows: typeof pendingRowsRef.current) => {
    tracking.reach(visibleRows);
    // Track the top rows again when the user returns, because `onViewableItemsChanged` only reports changes.
    const isAtTop = visibleRows.some(({ index }) => index === firstEntryIndex);
    pendingRowsRef.current = isAtTop ? visibleRows.filter(({ entry }) => isListEntry(entry)) : [];
  };
  const reachPendingRows = useEffectEvent(() => {
    if (pendingRowsRef.current.length > 0) reach(pendingRowsRef.current);
  });
  useEffect(() => {
    if (isActive) reachPendingRows();
  }, [isActive]);
  const sharedRowProps = useSharedRowProps({ params, layout, categoryName, tracking, visibility });
  const renderItem = useCallback(
    ({ item, index }: { item: ListRow; index: number }) =>
      (isListEntry(item) && renderRow?.({ entry: item, index, list: sharedRowProps })) || (
        <NewsListRow entry={item} index={index} list={sharedRowProps} />
      ),
    [sharedRowProps, renderRow],
  );

  const loadingProps = {
    problem,
    reason: 'networkIssue',
    onAutoRetry: retryAutomatically,
    onRetry: retry,
  } as const;
  return (
    <List
      {...fastScrollListProps}
      ref={listRef}
      data={entries}
      renderItem={renderItem}
      keyExtractor={getRowKey}
      maintainVisibleContentPosition={keepScrollPosition}
      ListHeaderComponent={header}
      contentContainerStyle={entries.length === 0 && styles.empty}
      ListEmptyComponent={
        isFinished ? (
          emptyNotice
        ) : (
          <LoadingOrError {...loadingProps}>
            <NewsListSkeleton listType={listType} />
          </LoadingOrError>
        )
      }
      ListFooterComponent={
        entries.length && !isEndOfList ? (
          <LoadingOrError key={entries.length} {...loadingProps}>
            <NextPageFooter params={params} />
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
        const visibleRows = viewableItems.map(({ item, index }) => ({
          entry: item,
          index: index ?? 0,
        }));
        const [first] = visibleRows;
        const last = visibleRows.at(-1);
        if (!first || !last) return;
        visibility.update(visibleRows.map(({ index }) => index));
        // Send no Reach events while another screen covers the list. Send them when the list becomes active.
        if (isActive) reach(visibleRows);
        else pendingRowsRef.current = visibleRows;
        updateLastVisibleRow(last.index);
      }}
      {...scrollProps}
      onScroll={(event) => {
        updateScrollOffset(event.nativeEvent.contentOffset.y);
        scrollProps?.onScroll?.(event);
      }}
    />
  );
});

/**
 * Keeps the scroll position when rows are inserted above the visible ones. At the top, the list scrolls to the new
 * rows.
 */
const keepScrollPosition = {
  minIndexForVisible: 0,
  autoscrollToTopThreshold:
    // Android expects pixels, iOS points.
    os === 'android'
      ? PixelRatio.getPixelSizeForLayoutSize(Metrics.vxHeaderHeight)
      : Metrics.vxHeaderHeight,
};

/**
 * The spinner below the entries. A separate component, so that the list doesn't re-render when `fetching` changes.
 */
function NextPageFooter({ params }: { params: ListParams }) {
  const isLoading = useSelector((state) => getListFromState(state, params).fetching);
  return <ListLoadingFooter isLoading={isLoading} />;
}

/** Returns true if nothing is loading and there is nothing left to load. */
function useHasLoadedAllPages(params: ListParams): boolean {
  const canRequest = useMemo(() => createListRequestAction(params, null) !== null, [params]);
  // The app doesn't request personal lists for guests.
  const isUnavailable = useSelector(
    ({ auth }) => getListKind(params.listType).isPersonal && !hasSsoSession(auth),
  );
  return useSelector((state) => {
    const { fetching, error, isEndOfList } = getListFromState(state, params);
    return !fetching && (isUnavailable || (error === null && (isEndOfList || !canRequest)));
  });
}

/** Returns the same object until its content changes. A new object would reload the list. */
function useStableParams(params: ListParams): ListParams {
  const json = JSON.stringify(params);
  return useMemo(() => JSON.parse(json), [json]);
}

// Fills the screen, so that the notice is centered.
const styles = StyleSheet.create({ empty: { flexGrow: 1 } });
