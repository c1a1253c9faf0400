import { type RefObject, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { FlatListInstance } from 'react-native';
import { isBottomTabRoute } from '@/Navigation/route';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { CommonListActions } from './CommonListRedux';
import { createListRequestAction } from './CommonListSagas';
import { getListFromState } from './CommonListSelectors';
import { getCarouselRequestActions, resetCarouselImpressions } from './carousels';
import type { ListTracking } from './ListTracking';
import { getListKey, getListKind, type ListParams } from './listKinds';
import type { ListRow } from './listRows';

/*
 * A refresh must not replace the entries that the user is reading. Three flags control when a list refreshes:
 *
 * - `isRefreshDeferred`: the user has scrolled down or opened an article. A refresh then stores the new entries in
 *   `pendingFirstPage`. The list shows them when it is at the top again.
 * - `isRefreshDue`: a refresh has failed. The app retries the refresh when the list is at the top.
 * - `isStaleRef`: the list must reload from the start as soon as it is active, for example after a language change.
 *
 * Two tabs can show the same list. They share the first two flags, which are in the store.
 */

/** How long the refresh spinner is shown, in milliseconds, regardless of the response time. */
const REFRESH_SPINNER_TIME = 500;

/** The list requests the next page when fewer rows than this are left below the visible ones. */
const PRELOAD_DISTANCE = 20;

type Options = {
  params: ListParams;
  entries: readonly ListRow[];
  /** Whether the list's screen or tab is focused. */
  isActive: boolean;
  listRef: RefObject<FlatListInstance | null>;
  tracking: ListTracking;
};

/** Loads and refreshes the pages of a list. Requests no new pages while the list is inactive. */
export function useListLoading({ params, entries, isActive, listRef, tracking }: Options) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const [refreshing, setRefreshing] = useState(false);
  const isStaleRef = useRef(!getListFromState(getState(), params).isPrefetched);
  /** Index of the last visible row. */
  const lastVisibleIndexRef = useRef(0);
  /** How far the list is scrolled, in points. */
  const scrollOffsetRef = useRef(0);
  const isAtTopRef = useRef(true);
  const pendingFirstPage = useSelector((state) => getListFromState(state, params).pendingFirstPage);

  const request = useCallback(
    (offset: string | null) => {
      const action = createListRequestAction(params, offset);
      if (action) dispatch(action);
    },
    [dispatch, params],
  );
  const requestPage = useCallback(
    (offset: string | null) => {
      request(offset);
      if (!getListKind(params.listType).hasCarousels) return;
      for (const carousel of getCarouselRequestActions()) dispatch(carousel);
    },
    [dispatch, params, request],
  );
  const setRefreshDeferred = useCallback(
    (isRefreshDeferred: boolean) => {
      // Personal lists never defer a refresh: it reloads all of their entries, so the scroll position stays.
      if (getListKind(params.listType).isPersonal) return;
      if (getListFromState(getState(), params).isRefreshDeferred === isRefreshDeferred) return;
      dispatch(CommonListActions.setRefreshDeferred(params, isRefreshDeferred));
    },
    [dispatch, getState, params],
  );
  /** Defers refreshes while the user has scrolled down. Call this only while the list is active. */
  const updateDeferral = useCallback(() => {
    const { source, isRefreshDue } = getListFromState(getState(), params);
    // Don't defer the refresh of entries from an earlier session, because the app can't load their next page.
    const isRefreshDeferred = !isAtTopRef.current && source === 'API';
    setRefreshDeferred(isRefreshDeferred);
    if (isRefreshDue && !isRefreshDeferred) request(null);
  }, [getState, params, setRefreshDeferred, request]);
  const scrollToTop = useCallback(
    (animated: boolean) => {
      lastVisibleIndexRef.current = 0;
      listRef.current?.scrollToOffset({ offset: 0, animated });
    },
    [listRef],
  );
  const loadFirstPage = useCallback(() => {
    isStaleRef.current = false;
    tracking.reset();
    if (getListKind(params.listType).hasCarousels) resetCarouselImpressions();
    requestPage(null);
  }, [params, requestPage, tracking]);
  /** Scrolls to the top and reloads the list. Meanwhile, the list shows the entries of `pendingFirstPage`, if any. */
  const restart = useCallback(() => {
    scrollToTop(false);
    setRefreshDeferred(false);
    loadFirstPage();
  }, [scrollToTop, setRefreshDeferred, loadFirstPage]);

  const refresh = useCallback(() => {
    const { fetching, requestedOffset } = getListFromState(getState(), params);
    // Don't request the first page again while it is still loading. `requestedOffset` is null for the first page.
    if (!fetching || requestedOffset !== null) loadFirstPage();
    tracking.pullToRefresh();
    setRefreshing(true);
    setTimeout(() => {
      setRefreshing(false);
      // Don't scroll if the user has scrolled down in the meantime.
      if (scrollOffsetRef.current <= 0) scrollToTop(true);
    }, REFRESH_SPINNER_TIME);
  }, [getState, params, loadFirstPage, tracking, scrollToTop]);

  const loadNextPage = (isRetry = false) => {
    const last = entries.at(-1);
    if (!isActive || !last || entries.length - 1 - lastVisibleIndexRef.current >= PRELOAD_DISTANCE)
      return;
    const { fetching, isEndOfList, error, requestedOffset, nextOffset } = getListFromState(
      getState(),
      params,
    );
    if (fetching || isEndOfList) return;
    if (nextOffset === null) {
      // The offset of the next page is unknown, so a retry has to load the first page.
      if (error !== null && isRetry) loadFirstPage();
      return;
    }
    // If the last request for the next page has failed, wait for a retry.
    if (error !== null && requestedOffset !== null && !isRetry) return;
    requestPage(nextOffset);
    tracking.loadMore(last, entries.length - 1);
  };
  const continueLoading = useEffectEvent(() => {
    // Load no next page if the list is stale, because a stale list reloads from the start.
    if (isStaleRef.current) return;
    updateDeferral();
    loadNextPage();
  });
  // An empty page doesn't change `entries`, so it doesn't run this effect. Otherwise the app could request empty pages
  // in an endless loop.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `pendingFirstPage` doesn't change `entries`, either
  useEffect(() => {
    if (isActive && entries.length > 0) continueLoading();
  }, [isActive, entries, pendingFirstPage]);
  const updateLastVisibleRow = (position: number) => {
    const lastIndex = entries.length - 1;
    // If the next page failed to load, retry when the user reaches the end.
    const hasReachedEnd = position === lastIndex && lastVisibleIndexRef.current !== lastIndex;
    lastVisibleIndexRef.current = position;
    loadNextPage(hasReachedEnd);
  };
  const updateScrollOffset = (offset: number) => {
    scrollOffsetRef.current = offset;
    // Ignore small scrolls at the top: `isAtTopRef` stays true until the user scrolls by more than the header's height.
    isAtTopRef.current = offset <= (isAtTopRef.current ? Metrics.vxHeaderHeight : 0);
    // `updateDeferral` may show fewer entries. With the old index, the list would request the next page too early.
    if (isAtTopRef.current) lastVisibleIndexRef.current = 0;
    if (isActive) updateDeferral();
  };

  /** Retries the failed request when the user taps the button. */
  const retry = () => {
    const { nextOffset } = getListFromState(getState(), params);
    if (entries.length > 0 && nextOffset !== null) loadNextPage(true);
    else loadFirstPage();
  };

  /** Retries the last request after a connection error. Sends no analytics events, because the user did nothing. */
  const retryAutomatically = () => {
    request(getListFromState(getState(), params).requestedOffset);
  };

  const wasLongInBackground = useSelector((state) => state.userSetting.startToReload);

  const restartAfterBackground = useEffectEvent(() => {
    if (!isActive || isStaleRef.current) {
      isStaleRef.current = true;
      return;
    }
    // Reload even if a request is running, because its response may be outdated.
    restart();
    refresh();
  });
  useEffect(() => {
    if (wasLongInBackground) restartAfterBackground();
  }, [wasLongInBackground]);
  const language = useSelector((state) => state.language.current);
  const lastLanguageRef = useRef(language);
  useEffect(() => {
    // Reload the list if it was deleted. The app deletes personal lists when the user signs out.
    const isDeleted = !getState().commonList.has(getListKey(params));
    if (isDeleted || lastLanguageRef.current !== language) isStaleRef.current = true;
    lastLanguageRef.current = language;
    if (isActive && isStaleRef.current) restart();
  }, [isActive, language, params, getState, restart]);
  useEffect(() => {
    if (!isActive) return;
    return () => {
      const { currentRouteName } = getState().navigation;
      const isCoveredByArticle = !currentRouteName || !isBottomTabRoute(currentRouteName);
      if (!isCoveredByArticle) isStaleRef.current = true;
      // Don't defer refreshes if the user has opened another tab, because that tab may show the same list.
      setRefreshDeferred(isCoveredByArticle);
    };
  }, [isActive, getState, setRefreshDeferred]);
  useEffect(() => () => void dispatch(CommonListActions.listUnmounted(params)), [dispatch, params]);

  return {
    refreshing,
    refresh,
    updateLastVisibleRow,
    updateScrollOffset,
    retry,
    retryAutomatically,
    scrollToTop,
  };
}
