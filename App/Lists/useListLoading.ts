import { useCallback, useEffect, useRef } from 'react';
import { isBottomTabRoute } from '@/Navigation/route';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { getListFromState } from './CommonListSelectors';
import type { ListParams } from './listParams';
import { getItemsAction } from './listRequests';

/**
 * Asks for the pages of a list. A list that the reader does not see asks for nothing and catches up when
 * it is seen: after a change of channel, tab or language, and after a long absence.
 */
export function useListLoading(params: ListParams, isSeen: boolean, onFirstPage: () => void) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const isStale = useRef(true);

  const ask = useCallback(
    (offset: string | null) => {
      const request = getItemsAction(params, offset);
      if (request) dispatch(request);
    },
    [dispatch, params],
  );
  const loadFirstPage = useCallback(() => {
    isStale.current = false;
    onFirstPage();
    ask(null);
  }, [ask, onFirstPage]);

  /** Answers whether there was a next page to ask for. */
  const loadNextPage = useCallback(() => {
    const list = getListFromState(getState(), params);
    const { fetching, isEndOfList, source, nextOffset, listItemInfos } = list;
    const isDue = source === 'API' && listItemInfos.length > 0 && !fetching && !isEndOfList;
    if (isDue) ask(nextOffset);
    return isDue;
  }, [ask, getState, params]);

  const language = useSelector((state) => state.language.current);
  const hasBeenAway = useSelector((state) => state.userSetting.startToReload);
  // A push has started the app for another screen: the list waits until that one is open.
  const isWaiting = useSelector((state) => state.startup.get('isOpenAppFromPush'));

  // biome-ignore lint/correctness/useExhaustiveDependencies: the news itself is old in another language
  useEffect(() => {
    isStale.current = true;
  }, [language]);
  useEffect(() => {
    if (hasBeenAway) isStale.current = true;
  }, [hasBeenAway]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these can have made it stale
  useEffect(() => {
    if (isSeen && !isWaiting && isStale.current) loadFirstPage();
  }, [isSeen, isWaiting, language, hasBeenAway, loadFirstPage]);
  useEffect(() => {
    if (!isSeen) return;
    return () => {
      // Under an article the list stays as the reader left it.
      const { currentRouteName } = getState().navigation;
      if (currentRouteName && isBottomTabRoute(currentRouteName)) isStale.current = true;
    };
  }, [isSeen, getState]);

  return { loadFirstPage, loadNextPage };
}
