import {
  type ReactElement,
  type Ref,
  useCallback,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import type { FlatListInstance, StyleProp, ViewStyle } from 'react-native';
import { List, type ListProps } from '@/Components/List/List';
import { PullRefresh } from '@/Components/List/PullRefresh';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { useSelector, useStore } from '@/Store/hooks';
import { getListFromState } from './CommonListSelectors';
import type { ShownEntry } from './entries';
import { trackList } from './ListTracking';
import type { ListParams } from './listParams';
import { type ListContext, NewsEntry } from './NewsEntry';
import { NewsListSkeleton } from './NewsListSkeleton';
import { useFeatureIntro } from './useFeatureIntro';
import { useListContext } from './useListContext';
import { useListLoading } from './useListLoading';
import { useShownEntries } from './useShownEntries';
import { createVisibility } from './visibility';
import { ListType } from './vocabulary';

export type NewsListHandle = { scrollToTopAndRefresh(): void };

type Props = ListParams & {
  ref?: Ref<NewsListHandle>;
  /** The channel's name; reports carry it. */
  categoryName?: string;
  /** The reader sees this list. */
  isActive: boolean;
  /** Cards with pictures first, or plain items with titles first. */
  layout?: ListContext['layout'];
  /** Stands above the first entry. */
  header?: ReactElement;
  /** Where the sign of a refresh stands when something covers the list's upper edge. */
  progressViewOffset?: number;
  /** Follows the scrolling, for bars that hide. */
  scrollProps?: Partial<ListProps<ShownEntry>>;
  style?: StyleProp<ViewStyle>;
};

/** The news of a channel: loads, pages, refreshes, and opens what is tapped. */
export function NewsList({
  ref,
  listType,
  categoryId,
  issueId,
  blockId,
  blockIndex,
  categoryName,
  isActive,
  layout = 'cards',
  header,
  progressViewOffset,
  scrollProps,
  style,
}: Props) {
  const params = useMemo(
    () => ({ listType, categoryId, issueId, blockId, blockIndex }),
    [listType, categoryId, issueId, blockId, blockIndex],
  );
  const list = useRef<FlatListInstance>(null);
  const entries = useShownEntries(params);
  const isEndOfList = useSelector((state) => getListFromState(state, params).isEndOfList);

  const { getState } = useStore();
  const isPlain = layout === 'plain';
  const tracking = useMemo(
    () =>
      trackList({ listType, categoryName, isPlain, getBucketId: () => getState().app.bucketId }),
    [listType, categoryName, isPlain, getState],
  );
  const { refreshing, refresh, readTo, scrollToTop } = useListLoading({
    params,
    entries,
    isSeen: isActive,
    list,
    tracking,
  });
  useFeatureIntro(listType === ListType.RECOMMEND, isActive);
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

  const [visibility] = useState(createVisibility);
  useEffect(() => visibility.setSeen(isActive), [visibility, isActive]);
  const context = useListContext({ params, layout, categoryName, tracking, visibility });
  const renderItem = useCallback(
    ({ item, index }: { item: ShownEntry; index: number }) => (
      <NewsEntry entry={item} index={index} list={context} />
    ),
    [context],
  );

  return (
    <List
      ref={list}
      data={entries}
      renderItem={renderItem}
      keyExtractor={keyOf}
      style={style}
      ListHeaderComponent={header}
      ListEmptyComponent={<NewsListSkeleton listType={listType} />}
      ListFooterComponent={entries.length && !isEndOfList ? <ListLoadingFooter /> : undefined}
      refreshControl={
        <PullRefresh
          refreshing={refreshing}
          onRefresh={refresh}
          progressViewOffset={progressViewOffset}
        />
      }
      onViewableItemsChanged={({ viewableItems }) => {
        const inSight = viewableItems.map(({ item, index }) => ({ entry: item, at: index ?? 0 }));
        const last = inSight.at(-1);
        if (!last) return;
        visibility.update(inSight.map(({ at }) => at));
        tracking.reach(inSight);
        readTo(last.at);
      }}
      {...scrollProps}
    />
  );
}

const keyOf = ({ type, id }: ShownEntry, index: number) => `${type}_${id}_${index}`;
