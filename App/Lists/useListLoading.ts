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
 * The entries must not change while the user reads. So a new first page is stored in `pendingFirstPage` and replaces
 * the entries only when the list is at the top. Until then, next pages continue the shown entries.
 *
 * - Refreshes are deferred (`isRefreshDeferred`) while the user is below the top, or an article covers the list.
 *   Refreshes of personal lists are never deferred, because they reload all entries. Entries of an earlier session have
 *   no next page, so their refresh is only deferred while an article covers the list.
 * - A list is stale after the user has opened another tab or channel, after a long time in the background and after a
 *   language change. It reloads when it is active again.
 * - A refresh is due (`isRefreshDue`) if it failed and the user scrolled on. It is retried when the list is at
 *   the top.
 *
 * Two tabs can show the same list, so state that both need is in the store.
 */

/** How long the refresh spinner is shown, in milliseconds, regardless of the response time. */
const REFRESH_SPINNER_TIME = 500;

/** The next page is requested when fewer rows than this follow the last visible one. */
const PRELOAD_DISTANCE = 20;

type Options = {
  params: ListParams;
  entries: readonly ListRow[];
  /** Whether the list's screen or tab is focused. */
  isActive: boolean;
  listRef: RefObject<FlatListInstance | null>;
  tracking: ListTracking;
};

/** Requests and refreshes the pages of a list. While the list is inactive, no new pages are requested. */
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
      const action = getItemsAction(params, offset);
      if (action) dispatch(action);
    },
    [dispatch, params],
  );
  const requestPage = useCallback(
    (offset: string | null) => {
      request(offset);
      if (!getListKind(params.listType).hasCarousels) return;
      for (const carousel of getCarouselRequests()) dispatch(carousel);
    },
    [dispatch, params, request],
  );
  const setRefreshDeferred = useCallback(
    (isRefreshDeferred: boolean) => {
      if (getListKind(params.listType).isPersonal) return;
      if (getListFromState(getState(), params).isRefreshDeferred === isRefreshDeferred) return;
      dispatch(CommonListActions.setRefreshDeferred(params, isRefreshDeferred));
    },
    [dispatch, getState, params],
  );
  /** Defers refreshes while the user is below the top of the list. Call it only while the list is active. */
  const updateDeferral = useCallback(() => {
    const { source, isRefreshDue } = getListFromState(getState(), params);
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
  /** Scrolls to the top and reloads the list. If a deferred first page has loaded, it is shown immediately. */
  const restart = useCallback(() => {
    scrollToTop(false);
    setRefreshDeferred(false);
    loadFirstPage();
  }, [scrollToTop, setRefreshDeferred, loadFirstPage]);

  const refresh = useCallback(() => {
    const { fetching, requestedOffset } = getListFromState(getState(), params);
    // A refresh is already running. A second request would only add load to a slow server.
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
      // Only a new first page provides the next offset.
      if (error !== null && isRetry) loadFirstPage();
      return;
    }
    // Only a failed next page waits for a retry. A failed refresh doesn't block the next page.
    if (error !== null && requestedOffset !== null && !isRetry) return;
    requestPage(nextOffset);
    tracking.loadMore(last, entries.length - 1);
  };
  const continueLoading = useEffectEvent(() => {
    // A stale list requests a new first page instead.
    if (isStaleRef.current) return;
    updateDeferral();
    loadNextPage();
  });
  // Don't run this after empty pages, which keep the same `entries`: it would request pages in an endless loop.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a deferred first page keeps the same `entries`, too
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
    // After a small scroll, up to the header's height, the list still counts as at the top.
    isAtTopRef.current = offset <= (isAtTopRef.current ? Metrics.vxHeaderHeight : 0);
    // A deferred first page may replace the entries now. It has fewer rows, so reset the index.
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
    // Reload even if a request is running: its response may be from before the app moved to the background.
    restart();
    refresh();
  });
  useEffect(() => {
    if (wasLongInBackground) restartAfterBackground();
  }, [wasLongInBackground]);
  const language = useSelector((state) => state.language.current);
  const lastLanguageRef = useRef(language);
  useEffect(() => {
    // Signing out deletes personal lists, so load them again.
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
      // Defer refreshes only if an article covers the list. Otherwise another tab may show the same list and needs its
      // refreshes.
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
