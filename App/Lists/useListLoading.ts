import { type RefObject, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { FlatListInstance } from 'react-native';
import { isBottomTabRoute } from '@/Navigation/route';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { CommonListActions } from './CommonListRedux';
import { getItemsAction } from './CommonListSagas';
import { getListFromState } from './CommonListSelectors';
import { getCarouselRequests, resetCarouselImpressions } from './carousels';
import type { ListTracking } from './ListTracking';
import { getListKey, getListKind, type ListParams } from './listKinds';
import type { ListRow } from './listRows';

/*
 * The reader wants the newest, and nothing may change under his eyes while he reads. So a new first page waits
 * beside the list until he sees its top, and takes its place there at once. Until then the next pages follow what
 * stands there.
 *
 * - A list is held (`isHeld`) while he is below its top, and under an article. One of his own never is: it comes
 *   anew as far as he has it. News of last time are only under an article: they lead to no next page.
 * - It is stale once he has left it for another tab or channel, after a long absence and in another language: it
 *   begins anew when he sees it again.
 * - A first page is due (`isDue`) when it failed and he read on: it is asked for when he is at the top.
 *
 * Two tabs can show one list: what both must know stands in the store.
 */

/** How long the sign of a refresh shows, however long the answer takes. */
const REFRESH_SIGN = 500;

/** With fewer entries below those in sight, the next page is asked for. */
const AHEAD = 20;

type Options = {
  params: ListParams;
  entries: readonly ListRow[];
  /** The reader sees the list. */
  isSeen: boolean;
  list: RefObject<FlatListInstance | null>;
  tracking: ListTracking;
};

/** Asks for the pages of a list. One that the reader does not see asks for nothing new. */
export function useListLoading({ params, entries, isSeen, list, tracking }: Options) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const [refreshing, setRefreshing] = useState(false);
  const isStale = useRef(!getListFromState(getState(), params).isAhead);
  /** The position of the last entry in sight. */
  const lowest = useRef(0);
  /** How far down the list is, in points. */
  const place = useRef(0);
  const isAtTop = useRef(true);
  const newest = useSelector((state) => getListFromState(state, params).newest);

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
      if (!getListKind(params.listType).hasCarousels) return;
      for (const carousel of getCarouselRequests()) dispatch(carousel);
    },
    [dispatch, params, request],
  );
  const hold = useCallback(
    (isHeld: boolean) => {
      if (getListKind(params.listType).isPersonal) return;
      if (getListFromState(getState(), params).isHeld === isHeld) return;
      dispatch(CommonListActions.holdList(params, isHeld));
    },
    [dispatch, getState, params],
  );
  /** For the list that he sees. */
  const holdBelowTop = useCallback(() => {
    const { source, isDue } = getListFromState(getState(), params);
    const isHeld = !isAtTop.current && source === 'API';
    hold(isHeld);
    if (isDue && !isHeld) request(null);
  }, [getState, params, hold, request]);
  const scrollToTop = useCallback(
    (animated: boolean) => {
      lowest.current = 0;
      list.current?.scrollToOffset({ offset: 0, animated });
    },
    [list],
  );
  const loadFirstPage = useCallback(() => {
    isStale.current = false;
    tracking.startAnew();
    if (getListKind(params.listType).hasCarousels) resetCarouselImpressions();
    ask(null);
  }, [params, ask, tracking]);
  /** From the top, with what has come since he left: where nothing can be asked for, no answer would bring it. */
  const beginAnew = useCallback(() => {
    scrollToTop(false);
    hold(false);
    loadFirstPage();
  }, [scrollToTop, hold, loadFirstPage]);

  const refresh = useCallback(() => {
    const { fetching, asked } = getListFromState(getState(), params);
    // The newest is on its way: asked for once more, a slow server would only be slower.
    if (!fetching || asked !== null) loadFirstPage();
    tracking.pullToRefresh();
    setRefreshing(true);
    setTimeout(() => {
      setRefreshing(false);
      // Who has read on meanwhile stays where he is.
      if (place.current <= 0) scrollToTop(true);
    }, REFRESH_SIGN);
  }, [getState, params, loadFirstPage, tracking, scrollToTop]);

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
      if (error !== null && again) loadFirstPage();
      return;
    }
    // A refresh that failed holds up no next page.
    if (error !== null && asked !== null && !again) return;
    ask(nextOffset);
    tracking.loadMore(last, entries.length - 1);
  };
  const goOn = useEffectEvent(() => {
    // Else a new first page is asked for.
    if (isStale.current) return;
    holdBelowTop();
    loadNextPage();
  });
  // An answer that brings nothing leaves them as they are: it would lead to the next without end.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a first page that waits leaves them so, too
  useEffect(() => {
    if (isSeen && entries.length > 0) goOn();
  }, [isSeen, entries, newest]);
  const readTo = (position: number) => {
    const end = entries.length - 1;
    // A page that failed is asked for again when the reader comes to the end.
    const comesToEnd = position === end && lowest.current !== end;
    lowest.current = position;
    loadNextPage(comesToEnd);
  };
  const scrollTo = (offset: number) => {
    place.current = offset;
    // Who moves the list by a finger's breadth still waits for the newest.
    isAtTop.current = offset <= (isAtTop.current ? Metrics.vxHeaderHeight : 0);
    // The newest may come in at once: they are fewer than he had.
    if (isAtTop.current) lowest.current = 0;
    if (isSeen) holdBelowTop();
  };

  /** For the reader who sees that the first page or the next one has not come. */
  const tryAgain = () => {
    const { nextOffset } = getListFromState(getState(), params);
    if (entries.length > 0 && nextOffset !== null) loadNextPage(true);
    else loadFirstPage();
  };

  /** For what broke off with the network. Nobody has done anything that could be reported. */
  const askAgain = () => {
    request(getListFromState(getState(), params).asked);
  };

  const hasBeenAway = useSelector((state) => state.userSetting.startToReload);

  const returnToList = useEffectEvent(() => {
    if (!isSeen || isStale.current) {
      isStale.current = true;
      return;
    }
    // What was on its way when he left would bring the news of then.
    beginAnew();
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
    if (isSeen && isStale.current) beginAnew();
  }, [isSeen, language, params, getState, beginAnew]);
  useEffect(() => {
    if (!isSeen) return;
    return () => {
      const { currentRouteName } = getState().navigation;
      const isUnderArticle = !currentRouteName || !isBottomTabRoute(currentRouteName);
      if (!isUnderArticle) isStale.current = true;
      // Another tab may show the same.
      hold(isUnderArticle);
    };
  }, [isSeen, getState, hold]);
  useEffect(() => () => void dispatch(CommonListActions.leaveList(params)), [dispatch, params]);

  return { refreshing, refresh, readTo, scrollTo, tryAgain, askAgain, scrollToTop };
}
