/*
 * Lists the articles found, loads further pages and reports which rows the user reaches. Reaching
 * the end, seeing the last row again and reconnecting all lead to `requestNextPage`, which decides
 * from the store whether a request is due. The new page then arrives through the props.
 */
import { memo, useCallback, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { buildConfig } from '@/Backend/buildConfig';
import { List } from '@/Components/List/List';
import { useRetryOnReconnect } from '@/Components/useRetryOnReconnect';
import { ArticleItem } from '@/Lists';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import type { Article } from '@/News';
import { useDispatch, useStore } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { type Results, SearchActions } from './SearchRedux';
import { useSearchTracking } from './SearchTracking';

export function SearchResultList({ searchTerm, results, searching, error }: Results<Article>) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const tracking = useSearchTracking();
  const { key } = useScreen();
  useEffect(() => tracking.viewResults(key, searchTerm), [tracking, key, searchTerm]);

  const requestNextPage = () => {
    // Read from the store and not from the props, which may be outdated until the next render. If
    // two triggers fire in a row, the first dispatch sets `searching`, and the second call stops
    // here.
    const { searching, nextOffset } = getState().search.relevance;
    if (searching || nextOffset === null) return false;
    // A failure leaves `nextOffset` as it was, so the same call also repeats a failed page.
    dispatch(SearchActions.request(searchTerm, { offset: nextOffset }));
    return true;
  };
  // Tracks only if a request was really sent.
  const loadMore = () => {
    if (requestNextPage()) tracking.loadMore();
  };
  // Takes `requestNextPage` and not `loadMore`, so an automatic retry is not tracked as loading
  // more.
  useRetryOnReconnect({ isLoading: searching, problem: error }, requestNextPage);

  // A ref, because remembering the positions needs no new render.
  const visiblePositions = useRef<readonly number[]>([]);
  const updateVisible = (positions: readonly number[]) => {
    // Ignore changes while an article covers the list.
    if (!positions.length || getState().navigation.currentRouteKey !== key) return;
    // Only newly visible rows count: going from 0, 1, 2 to 1, 2, 3 reports row 3 alone. Since
    // empty updates are ignored above, rows that vanish and return together are not reported
    // twice.
    const previous = visiblePositions.current;
    visiblePositions.current = positions;
    const appeared = positions.filter((position) => !previous.includes(position));
    for (const position of appeared) {
      const article = results[position];
      if (article) tracking.reach(article, position);
    }
    // Retry a failed page when the user returns to the last row, because `onEndReached` is not called again.
    if (appeared.includes(results.length - 1)) loadMore();
  };

  // Stays the same function until the term changes, which lets the memoized `Result` skip rows
  // when a page is added.
  const renderItem = useCallback(
    ({ item, index }: { item: Article; index: number }) => (
      <Result article={item} position={index} searchTerm={searchTerm} />
    ),
    [searchTerm],
  );
  return (
    <List
      data={results}
      renderItem={renderItem}
      keyExtractor={getIndexAsKey}
      ItemSeparatorComponent={Separator}
      onEndReached={loadMore}
      onViewableItemsChanged={({ viewableItems }) =>
        updateVisible(viewableItems.flatMap(({ index }) => index ?? []))
      }
    />
  );
}

/**
 * Pages are only appended, so a row keeps its index during a search. An article that occurs on two
 * pages causes no duplicate key.
 */
const getIndexAsKey = (_: Article, index: number) => String(index);

type ResultProps = { article: Article; position: number; searchTerm: string };

const Result = memo(({ article, position, searchTerm }: ResultProps) => {
  const tracking = useSearchTracking();
  const { navigate } = useNavigation();
  const { articleId, mainCategory, publishTime } = article;
  // The article screen needs these fields. If a field is missing, the app opens the article's web page.
  const isComplete = mainCategory !== '' && Boolean(publishTime);
  return (
    <ArticleItem
      article={article}
      displayMode="leftImage"
      hasFooter={isComplete}
      listIndex={position}
      testIdScreenName="searchResult"
      onPressItem={(target) => {
        // The id goes into the web address as a path segment, hence the encoding in the other
        // branch.
        if (isComplete) navigate('ArticleDetail', { articleId, isSingleArticle: true });
        else
          navigate('WebView', {
            url: `${buildConfig.WEBVIEW_BASE_URL}/article/${encodeURIComponent(articleId)}`,
          });
        tracking.tap(target, article, position, searchTerm);
      }}
    />
  );
});

const Separator = () => <View style={useThemeStyle(styles).separator} />;

const styles = StyleFactory.createStyle(({ colors }) => ({
  separator: { height: 4, backgroundColor: colors.divider },
}));
