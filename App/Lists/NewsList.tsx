import {
  type ReactElement,
  type Ref,
  useCallback,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import type {
  FlatListInstance,
  NativeScrollEvent,
  NativeSyntheticEvent,
  StyleProp,
  ViewStyle,
} from 'react-native';
import { getAccountId } from '@/Account';
import { getArticleUrlById, getIssueUrlById } from '@/Backend/webAddresses';
import { List, type ListProps } from '@/Components/List/List';
import { PullRefresh } from '@/Components/List/PullRefresh';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { share } from '@/Components/Share/share';
import { useNavigation } from '@/Navigation/useNavigation';
import { useSelector, useStore } from '@/Store/hooks';
import { getArticlesFromState, getListFromState } from './CommonListSelectors';
import type { ListEntry, ShownEntry } from './entries';
import { trackList } from './ListTracking';
import { getListKey, type ListParams } from './listParams';
import { type ListContext, NewsEntry } from './NewsEntry';
import { NewsListSkeleton } from './NewsListSkeleton';
import { useFeatureIntro } from './useFeatureIntro';
import { useListLoading } from './useListLoading';
import { useShownEntries } from './useShownEntries';
import { createVisibility } from './visibility';
import { ArticleContentType, ListItemPressType, ListType } from './vocabulary';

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

/** How long the sign of a refresh shows, however long the answer takes. */
const REFRESH_SIGN = 500;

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
  const [refreshing, setRefreshing] = useState(false);

  const bucketId = useSelector(({ app }) => app.bucketId);
  const tracking = useMemo(
    () => trackList({ listType, categoryName, bucketId }),
    [listType, categoryName, bucketId],
  );
  const [visibility] = useState(createVisibility);
  const reached = useRef(new Set<string>());

  const startAgain = useCallback(() => {
    reached.current.clear();
    list.current?.scrollToOffset({ offset: 0, animated: false });
  }, []);
  const { loadFirstPage, loadNextPage } = useListLoading(params, isActive, startAgain);
  useFeatureIntro(listType === ListType.RECOMMEND, isActive);

  const refresh = useCallback(() => {
    loadFirstPage();
    tracking.pullToRefresh();
    setRefreshing(true);
    setTimeout(() => setRefreshing(false), REFRESH_SIGN);
  }, [loadFirstPage, tracking]);
  useImperativeHandle(
    ref,
    () => ({
      scrollToTopAndRefresh: () => {
        list.current?.scrollToOffset({ offset: 0, animated: true });
        refresh();
      },
    }),
    [refresh],
  );

  const loadMore = () => {
    const last = entries.at(-1);
    if (isActive && last && loadNextPage()) tracking.loadMore(last, entries.length - 1);
  };
  // A page that failed is asked for again when the reader goes on scrolling, never by itself.
  const retry = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const left = contentSize.height - layoutMeasurement.height - contentOffset.y;
    if (left < layoutMeasurement.height) loadMore();
  };

  const context = useListContext({ params, layout, categoryName, tracking, visibility });
  const renderItem = useCallback(
    ({ item, index }: { item: ShownEntry; index: number }) => (
      <NewsEntry entry={item} index={index} isActive={isActive} list={context} />
    ),
    [isActive, context],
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
      onEndReached={loadMore}
      onMomentumScrollEnd={retry}
      onViewableItemsChanged={({ viewableItems }) => {
        visibility.update(viewableItems.flatMap(({ index }) => index ?? []));
        for (const { item, index } of viewableItems) {
          const id = reportedIdOf(item);
          if (!id || reached.current.has(id)) continue;
          reached.current.add(id);
          tracking.reach(id, index ?? 0);
        }
      }}
      {...scrollProps}
    />
  );
}

const keyOf = ({ type, id }: ShownEntry, index: number) => `${type}_${id}_${index}`;

/** Ads and carousels are not reported as reached. */
function reportedIdOf(entry: ShownEntry): string | null {
  if (entry.type === 'article' || entry.type === 'issue') return entry.id;
  return entry.type === 'categorizedVideo' ? entry.data.articleId : null;
}

type ContextParts = {
  params: ListParams;
  layout: ListContext['layout'];
  categoryName?: string;
  tracking: ReturnType<typeof trackList>;
  visibility: ListContext['visibility'];
};

function useListContext({
  params,
  layout,
  categoryName,
  tracking,
  visibility,
}: ContextParts): ListContext {
  const { getState } = useStore();
  const { navigate } = useNavigation();
  return useMemo(() => {
    const webHost = () => getState().app.appConfig.webHost ?? undefined;

    const open = (entry: ListEntry) => {
      if (entry.type === 'issue') {
        const { issueId, title } = entry.data;
        navigate('IssueDetail', { issueId, issueTitle: title, webHost: webHost() });
        return;
      }
      const { articleId } = entry.data;
      if (contentTypeOf(entry) === ArticleContentType.PHOTOSTORY) {
        navigate('PhotoStoryV2', { articleId });
        return;
      }
      // The article page turns through the articles of this list, and through nothing else.
      const articles = getArticlesFromState(getState(), params);
      const itemIndex = articles.findIndex((article) => article.articleId === articleId);
      navigate('ArticleDetail', {
        articleId,
        ...(itemIndex < 0 ? { isSingleArticle: true } : { listParams: params, itemIndex }),
      });
    };

    return {
      listKey: getListKey(params),
      layout,
      channelId: params.categoryId,
      channelName: categoryName,
      visibility,
      onPress(entry, position, target, card) {
        const id = entry.type === 'issue' ? undefined : entry.data.articleId;
        tracking.tap([target, card], { id, position, contentType: contentTypeOf(entry) });
        const startsVideo =
          card === ListItemPressType.VideoBigImage && target === ListItemPressType.Image;
        const video =
          entry.type === 'article' ? entry.data.video : entry.type === 'issue' ? null : entry.data;
        if (!startsVideo) open(entry);
        else if (video) tracking.playVideo(video);
      },
      onShare(entry, position) {
        const accountId = getAccountId(getState().auth);
        if (entry.type === 'issue') {
          const { issueId, title } = entry.data;
          tracking.share({ issueId }, position, accountId);
          void share({ url: getIssueUrlById(issueId, webHost()), message: title });
        } else {
          const { articleId, title } = entry.data;
          tracking.share({ articleId }, position, accountId);
          void share({ url: getArticleUrlById(articleId, webHost()), message: title });
        }
      },
    };
  }, [params, layout, categoryName, tracking, visibility, getState, navigate]);
}

const contentTypeOf = (entry: ListEntry) =>
  entry.type === 'article' ? entry.data.contentType : undefined;
