/*
 * Sends the analytics events of the search screens and keeps the screen name of each visible
 * result list. `useSearchTracking` gives components a set of functions bound to the store, while
 * `getScreenName` serves code outside React. The two sides share the module-level map
 * `resultNames`: `viewResults` adds a name under the route key, and the function it returns must
 * be called to remove it again.
 */
import { useMemo } from 'react';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { t } from '@/I18n/translator';
import type { Article, ListItemPressType } from '@/News';
import { getDeviceId } from '@/Platform/device';
import { useStore } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';

/** Analytics names of the screens that show search results, by route key. Each name contains the search term. */
const resultNames = new Map<string, string>();

/**
 * Falls back to the general search name while a route has no results on show, for example before
 * the first search.
 */
export const getScreenName = (routeKey: string): string =>
  resultNames.get(routeKey) ?? ScreenNames.SEARCH;

/** Returns functions that track search events. Don't change the order of the event fields. */
function createSearchTracking(getState: () => StoreState) {
  // Reads the state at the time of each event. The tracking functions outlive a render, so values
  // captured earlier could belong to a previous session. Without a profile, `accountId` is null.
  const getUserFields = () => {
    const { app, session } = getState();
    return { accountId: session.profile?.accountId ?? null, bucketId: app.bucketId };
  };
  const track = (category: string, action: string, fields: object) =>
    Tracker.trackEvent(category, action, toGaPiwikData(fields));
  const trackInList = (action: string, fields: object) =>
    track(EVT_CATEGORY.SEARCH_ARTICLE_LIST, action, fields);

  return {
    open() {
      const view = { ContentType: ScreenNames.SEARCH, ContentID: '', Content: '' };
      GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, view);
    },
    search(term: string) {
      GTMTracker.trackEvent(APP_GTM_EVENT.SEARCH, { SearchKeyword: term });
    },
    submitTyped(searchText: string) {
      const fields = { ...getUserFields(), anonymousid: getDeviceId(), searchText };
      track(EVT_CATEGORY.SEARCH_BAR, EVT_ACTION.SEARCH, fields);
    },
    changeHistory(
      action: 'TAP_SEARCH_EDIT' | 'TAP_SEARCH_FINISH' | 'SEARCH_TAP_EXPEND' | 'SEARCH_TAP_COLLAPSE',
    ) {
      track(EVT_CATEGORY.SEARCH_VIEW, EVT_ACTION[action], getUserFields());
    },
    /** Stores the screen name of the results and tracks a screen view. Returns a function that removes the name. */
    viewResults(routeKey: string, term: string) {
      // Translated when the results are shown, so the name depends on the app's language at that
      // moment.
      const content = `${t('sortByRelevance')}/${term}`;
      const name = `${ScreenNames.SEARCH}/${content}`;
      resultNames.set(routeKey, name);
      // The name is stored even if another route is current, but a view is tracked only for the
      // screen that the user is on.
      if (getState().navigation.currentRouteKey === routeKey) {
        Tracker.trackScreenView(name);
        const view = { ContentID: '', ContentType: ScreenNames.SEARCH_RESULT, Content: content };
        GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, view);
      }
      // Deletes by route key, so the names of other search screens in the stack remain.
      return () => void resultNames.delete(routeKey);
    },
    reach({ articleId, mainCategory }: Article, position: number) {
      trackInList(EVT_ACTION.REACH, {
        categoryName: mainCategory,
        itemId: articleId,
        itemPosition: String(position),
        bucketId: getUserFields().bucketId,
      });
    },
    tap(
      target: (typeof ListItemPressType)['Image' | 'Text'],
      { articleId, mainCategory }: Article,
      position: number,
      term: string,
    ) {
      const { accountId, bucketId } = getUserFields();
      // The suffix tells which part of the row was tapped. A tap on the image gives
      // `TapArticleLeftImage_Image`.
      trackInList(`${EVT_ACTION.TAP_ARTICLE_LEFT_IMAGE}_${target}`, {
        searchKeyword: term,
        article_id: articleId,
        categoryName: mainCategory,
        // Don't correct this name: the analytics event has this spelling.
        accound_id: accountId,
        itemPosition: String(position),
        bucket_id: bucketId,
      });
    },
    loadMore() {
      trackInList(EVT_ACTION.LOAD_MORE, getUserFields());
    },
  };
}

export function useSearchTracking() {
  const { getState } = useStore();
  // Keeps the same object between renders, so effects that depend on it don't run again without
  // need.
  return useMemo(() => createSearchTracking(getState), [getState]);
}
