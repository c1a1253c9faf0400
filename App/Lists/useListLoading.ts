import { type RefObject, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { FlatListInstance } from 'react-native';
import { isBottomTabRoute } from '@/Navigation/route';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { getListFromState } from './CommonListSelectors';
import type { ListTracking } from './ListTracking';
import type { ListParams } from './listParams';
import { getItemsAction } from './listRequests';

/** How long the sign of a refresh shows, however long the answer takes. */
const REFRESH_SIGN = 500;

type Options = {
  params: ListParams;
  /** The reader sees the list. */
  isSeen: boolean;
  list: RefObject<FlatListInstance | null>;
  tracking: ListTracking;
};

/**
 * Asks for the pages of a list. A list that the reader does not see asks for nothing and catches up when
 * it is seen: after a change of channel, tab or language, and after a long absence.
 */
export function useListLoading({ params, isSeen, list, tracking }: Options) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const [refreshing, setRefreshing] = useState(false);
  const isStale = useRef(true);

  const ask = useCallback(
    (offset: string | null) => {
      const request = getItemsAction(params, offset);
      if (request) dispatch(request);
    },
    [dispatch, params],
  );
  const scrollToTop = useCallback(
    (animated: boolean) => list.current?.scrollToOffset({ offset: 0, animated }),
    [list],
  );
  const loadFirstPage = useCallback(() => {
    isStale.current = false;
    tracking.startAnew();
    ask(null);
  }, [ask, tracking]);

  const refresh = useCallback(() => {
    loadFirstPage();
    tracking.pullToRefresh();
    setRefreshing(true);
    setTimeout(() => {
      setRefreshing(false);
      scrollToTop(true);
    }, REFRESH_SIGN);
  }, [loadFirstPage, tracking, scrollToTop]);

  /** Answers whether there was a next page to ask for. One that has failed is only asked for `again`. */
  const loadNextPage = useCallback(
    (again: boolean) => {
      const held = getListFromState(getState(), params);
      const isThere = held.source === 'API' && held.listItemInfos.length > 0 && !held.isEndOfList;
      const isDue = isThere && !held.fetching && (again || held.error === null);
      if (isDue) ask(held.nextOffset);
      return isDue;
    },
    [ask, getState, params],
  );

  const language = useSelector((state) => state.language.current);
  const hasBeenAway = useSelector((state) => state.userSetting.startToReload);
  // A push has started the app for another screen: the list waits until that one is open.
  const isWaiting = useSelector((state) => state.startup.get('isOpenAppFromPush'));

  // biome-ignore lint/correctness/useExhaustiveDependencies: the news itself is old in another language
  useEffect(() => {
    isStale.current = true;
  }, [language]);
  const returnToList = useEffectEvent(() => {
    if (!isSeen || isStale.current) {
      isStale.current = true;
      return;
    }
    scrollToTop(false);
    refresh();
  });
  useEffect(() => {
    if (hasBeenAway) returnToList();
  }, [hasBeenAway]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new language has made it stale
  useEffect(() => {
    if (!isSeen || isWaiting || !isStale.current) return;
    scrollToTop(false);
    loadFirstPage();
  }, [isSeen, isWaiting, language, loadFirstPage, scrollToTop]);
  useEffect(() => {
    if (!isSeen) return;
    return () => {
      // Under an article the list stays as the reader left it.
      const { currentRouteName } = getState().navigation;
      if (currentRouteName && isBottomTabRoute(currentRouteName)) isStale.current = true;
    };
  }, [isSeen, getState]);

  return { refreshing, refresh, loadNextPage, scrollToTop };
}
