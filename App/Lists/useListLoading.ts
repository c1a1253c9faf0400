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

/*
 * The reader wants the newest, and nothing may change under his eyes while he reads. Three words settle it:
 *
 * - A list is stale once he has left it for another tab or channel, after a long absence and in another language:
 *   it begins anew when he sees it again. Under an article it stays as it is.
 * - It is in hand (`isInHand`) once he has read past the first entries, until he is back at the top, under an
 *   article too. One of his own never is: it comes anew as far as he has it.
 * - A first page is due (`isDue`) when it came while the list was in hand, or broke off and he read on: it is asked
 *   for when he is at the top. Until then the next pages follow what stands there.
 *
 * Two tabs can show one list: what both must know stands in the store.
 */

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

/** Asks for the pages of a list. One that the reader does not see asks for nothing new. */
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
  const readTo = (isAtTop: boolean, position: number) => {
    if (isAtTop && isDue) request(null);
    const end = entries.length - 1;
    // A page that failed is asked for again when the reader comes to the end.
    const comesToEnd = position === end && lowest.current !== end;
    lowest.current = position;
    if (isSeen) hold(!isAtTop && (hasReadOn() || getListFromState(getState(), params).isInHand));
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
    if (isSeen && asked === null && hasReadOn()) dispatch(CommonListActions.putOffRefresh(params));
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
  const goOn = useEffectEvent(() => {
    if (hasReadOn()) hold(true);
  });
  useEffect(() => {
    if (!isSeen) return;
    goOn();
    return () => {
      // Under an article the list stays as the reader left it.
      const { currentRouteName } = getState().navigation;
      if (!currentRouteName || !isBottomTabRoute(currentRouteName)) return;
      isStale.current = true;
      // Another tab may show the same.
      hold(false);
    };
  }, [isSeen, getState, hold]);
  useEffect(
    () => () => {
      // One that has gone stale has let go, and another may hold it by now.
      if (!isStale.current) hold(false);
      dispatch(CommonListActions.leaveList(params));
    },
    [dispatch, params, hold],
  );

  return { refreshing, refresh, readTo, tryAgain, askAgain, scrollToTop };
}
