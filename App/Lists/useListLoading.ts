import { type RefObject, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { FlatListInstance } from 'react-native';
import { isBottomTabRoute } from '@/Navigation/route';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { CommonListActions } from './CommonListRedux';
import { getItemsAction } from './CommonListSagas';
import { getListFromState } from './CommonListSelectors';
import { carouselRequests } from './carousels';
import type { ListTracking } from './ListTracking';
import { kindOf, type ListParams } from './listKinds';
import type { ShownEntry } from './shownEntries';

/** How long the sign of a refresh shows, however long the answer takes. */
const REFRESH_SIGN = 500;

/** With fewer entries below those in sight, the next page is asked for. */
const AHEAD = 20;

type Options = {
  params: ListParams;
  entries: readonly ShownEntry[];
  /** The reader sees the list. */
  isSeen: boolean;
  list: RefObject<FlatListInstance | null>;
  tracking: ListTracking;
};

/**
 * Asks for the pages of a list. A list that the reader does not see asks for nothing and catches up when
 * it is seen: after a change of channel, tab or language, and after a long absence.
 */
export function useListLoading({ params, entries, isSeen, list, tracking }: Options) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const [refreshing, setRefreshing] = useState(false);
  const isStale = useRef(!getListFromState(getState(), params).isAhead);
  /** The position of the last entry in sight. */
  const lowest = useRef(0);

  const request = useCallback(
    (offset: string | null) => {
      const action = getItemsAction(params, offset);
      if (action) dispatch(action);
    },
    [dispatch, params],
  );
  const ask = useCallback(
    (offset: string | null) => {
      request(offset);
      if (!kindOf(params.listType).hasCarousels) return;
      for (const carousel of carouselRequests()) dispatch(carousel);
    },
    [dispatch, params, request],
  );
  const scrollToTop = useCallback(
    (animated: boolean) => list.current?.scrollToOffset({ offset: 0, animated }),
    [list],
  );
  const loadFirstPage = useCallback(() => {
    isStale.current = false;
    lowest.current = 0;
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

  const loadNextPage = (again = false) => {
    const last = entries.at(-1);
    if (!isSeen || !last || entries.length - 1 - lowest.current >= AHEAD) return;
    const { fetching, isEndOfList, error, nextOffset } = getListFromState(getState(), params);
    if (fetching || isEndOfList || (error !== null && !again)) return;
    if (nextOffset === null) {
      // Only a new first page tells where the next one begins. It is on its way, unless it failed.
      if (error !== null) loadFirstPage();
      return;
    }
    ask(nextOffset);
    tracking.loadMore(last, entries.length - 1);
  };
  const fillUp = useEffectEvent(() => loadNextPage());
  // An answer that brings nothing leaves them as they are: it would lead to the next without end.
  useEffect(() => {
    if (entries.length > 0) fillUp();
  }, [entries]);
  const readTo = (position: number) => {
    const end = entries.length - 1;
    // A page that failed is asked for again when the reader comes to the end.
    const comesToEnd = position === end && lowest.current !== end;
    lowest.current = position;
    loadNextPage(comesToEnd);
  };

  /** For the reader who sees that the first page or the next one has not come. */
  const tryAgain = () => (entries.length > 0 ? loadNextPage(true) : loadFirstPage());

  /** For what broke off with the network. Nobody has done anything that could be reported. */
  const askAgain = () => request(getListFromState(getState(), params).asked);

  const hasBeenAway = useSelector((state) => state.userSetting.startToReload);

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
  const language = useSelector((state) => state.language.current);
  const shownLanguage = useRef(language);
  useEffect(() => {
    if (shownLanguage.current !== language) isStale.current = true;
    shownLanguage.current = language;
    if (!isSeen || !isStale.current) return;
    scrollToTop(false);
    loadFirstPage();
  }, [isSeen, language, loadFirstPage, scrollToTop]);
  useEffect(() => {
    if (!isSeen) return;
    return () => {
      // Under an article the list stays as the reader left it.
      const { currentRouteName } = getState().navigation;
      if (currentRouteName && isBottomTabRoute(currentRouteName)) isStale.current = true;
    };
  }, [isSeen, getState]);
  useEffect(() => () => void dispatch(CommonListActions.leaveList(params)), [dispatch, params]);

  return { refreshing, refresh, readTo, tryAgain, askAgain, scrollToTop };
}
