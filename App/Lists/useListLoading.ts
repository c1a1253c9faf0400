import { type RefObject, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { FlatListInstance } from 'react-native';
import { isBottomTabRoute } from '@/Navigation/route';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { CommonListActions } from './CommonListRedux';
import { getItemsAction } from './CommonListSagas';
import { getListFromState } from './CommonListSelectors';
import { carouselRequests } from './carousels';
import type { ListTracking } from './ListTracking';
import { getListKey, kindOf, type ListParams } from './listKinds';
import type { ShownEntry } from './shownEntries';

/** How long the sign of a refresh shows, however long the answer takes. */
const REFRESH_SIGN = 500;

/** With fewer entries below those in sight, the next page is asked for. */
const AHEAD = 20;

/** Who has read past so many entries has those below in hand. */
const TOP = 20;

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
  const isDue = useSelector((state) => getListFromState(state, params).isDue);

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
  const hold = useCallback(
    (isInHand: boolean) => {
      if (getListFromState(getState(), params).isInHand === isInHand) return;
      dispatch(CommonListActions.readOn(params, isInHand));
    },
    [dispatch, getState, params],
  );
  const scrollToTop = useCallback(
    (animated: boolean) => {
      lowest.current = 0;
      hold(false);
      list.current?.scrollToOffset({ offset: 0, animated });
    },
    [list, hold],
  );
  const loadFirstPage = useCallback(() => {
    isStale.current = false;
    hold(false);
    tracking.startAnew();
    ask(null);
  }, [ask, hold, tracking]);

  const refresh = useCallback(() => {
    const { fetching, asked } = getListFromState(getState(), params);
    // The newest is on its way: asked for once more, a slow server would only be slower.
    if (!fetching || asked !== null) loadFirstPage();
    tracking.pullToRefresh();
    setRefreshing(true);
    setTimeout(() => {
      setRefreshing(false);
      scrollToTop(true);
    }, REFRESH_SIGN);
  }, [getState, params, loadFirstPage, tracking, scrollToTop]);

  /** A new first page would take what the reader has in hand. What is his own has shifted, and waits for it. */
  const hasReadOn = () =>
    lowest.current >= TOP &&
    getListFromState(getState(), params).source === 'API' &&
    !kindOf(params.listType).isOwn;

  const loadNextPage = (again = false) => {
    const last = entries.at(-1);
    if (!isSeen || !last || entries.length - 1 - lowest.current >= AHEAD) return;
    const { fetching, isEndOfList, error, asked, nextOffset } = getListFromState(
      getState(),
      params,
    );
    if (fetching || isEndOfList) return;
    if (nextOffset === null) {
      // Only a new first page tells where the next one begins. It is on its way, unless it failed.
      if (error !== null && again && !hasReadOn()) loadFirstPage();
      return;
    }
    // A refresh that failed holds up no next page.
    if (error !== null && asked !== null && !again) return;
    ask(nextOffset);
    tracking.loadMore(last, entries.length - 1);
  };
  const fillUp = useEffectEvent(() => {
    // Else a new first page is asked for.
    if (!isStale.current) loadNextPage();
  });
  // An answer that brings nothing leaves them as they are: it would lead to the next without end.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a first page that was put off brings none, either
  useEffect(() => {
    if (isSeen && entries.length > 0) fillUp();
  }, [isSeen, entries, isDue]);
  const readTo = (first: number, position: number) => {
    if (first === 0 && isDue) request(null);
    const end = entries.length - 1;
    // A page that failed is asked for again when the reader comes to the end.
    const comesToEnd = position === end && lowest.current !== end;
    lowest.current = position;
    if (isSeen) hold(first > 0 && (hasReadOn() || getListFromState(getState(), params).isInHand));
    loadNextPage(comesToEnd);
  };

  /** For the reader who sees that the first page or the next one has not come. */
  const tryAgain = () => {
    const { nextOffset } = getListFromState(getState(), params);
    if (entries.length > 0 && nextOffset !== null) loadNextPage(true);
    else loadFirstPage();
  };

  /** For what broke off with the network. Nobody has done anything that could be reported. */
  const askAgain = () => {
    const { asked } = getListFromState(getState(), params);
    if (asked === null && hasReadOn()) dispatch(CommonListActions.putOffRefresh(params));
    else request(asked);
  };

  const hasBeenAway = useSelector((state) => state.userSetting.startToReload);

  const returnToList = useEffectEvent(() => {
    if (!isSeen || isStale.current) {
      isStale.current = true;
      return;
    }
    scrollToTop(false);
    // What was on its way when he left would bring the news of then.
    loadFirstPage();
    refresh();
  });
  useEffect(() => {
    if (hasBeenAway) returnToList();
  }, [hasBeenAway]);
  const language = useSelector((state) => state.language.current);
  const shownLanguage = useRef(language);
  useEffect(() => {
    // The list goes with the sign-in of the reader whose own it was.
    const isGone = !getState().commonList.has(getListKey(params));
    if (isGone || shownLanguage.current !== language) isStale.current = true;
    shownLanguage.current = language;
    if (!isSeen || !isStale.current) return;
    scrollToTop(false);
    loadFirstPage();
  }, [isSeen, language, params, getState, loadFirstPage, scrollToTop]);
  const goOn = useEffectEvent(() => hold(hasReadOn()));
  useEffect(() => {
    if (!isSeen) return;
    goOn();
    return () => {
      // Another tab may show the same.
      hold(false);
      // Under an article the list stays as the reader left it.
      const { currentRouteName } = getState().navigation;
      if (currentRouteName && isBottomTabRoute(currentRouteName)) isStale.current = true;
    };
  }, [isSeen, getState, hold]);
  useEffect(() => () => void dispatch(CommonListActions.leaveList(params)), [dispatch, params]);

  return { refreshing, refresh, readTo, tryAgain, askAgain, scrollToTop };
}
