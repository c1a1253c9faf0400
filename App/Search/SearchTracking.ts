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

/** The results that a search screen shows, by the key of its route. */
const shownResults = new Map<string, string>();

export const getScreenName = (routeKey: string): string =>
  shownResults.get(routeKey) ?? ScreenNames.SEARCH;

/** Reports what the reader does in the search. The order of the fields is part of the reports. */
function trackSearch(getState: () => StoreState) {
  const reader = () => {
    const { app, session } = getState();
    return { accountId: session.profile?.accountId ?? null, bucketId: app.bucketId };
  };
  const report = (category: string, action: string, fields: object) =>
    Tracker.trackEvent(category, action, toGaPiwikData(fields));
  const reportInList = (action: string, fields: object) =>
    report(EVT_CATEGORY.SEARCH_ARTICLE_LIST, action, fields);

  return {
    open() {
      const view = { ContentType: ScreenNames.SEARCH, ContentID: '', Content: '' };
      GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, view);
    },
    search(term: string) {
      GTMTracker.trackEvent(APP_GTM_EVENT.SEARCH, { SearchKeyword: term });
    },
    submitTyped(searchText: string) {
      const fields = { ...reader(), anonymousid: getDeviceId(), searchText };
      report(EVT_CATEGORY.SEARCH_BAR, EVT_ACTION.SEARCH, fields);
    },
    changeHistory(
      action: 'TAP_SEARCH_EDIT' | 'TAP_SEARCH_FINISH' | 'SEARCH_TAP_EXPEND' | 'SEARCH_TAP_COLLAPSE',
    ) {
      report(EVT_CATEGORY.SEARCH_VIEW, EVT_ACTION[action], reader());
    },
    /** Under another search screen nobody views them. Ends the view when it is called back. */
    viewResults(routeKey: string, term: string) {
      const content = `${t('sortByRelevance')}/${term}`;
      const name = `${ScreenNames.SEARCH}/${content}`;
      shownResults.set(routeKey, name);
      if (getState().navigation.currentRouteKey === routeKey) {
        Tracker.trackScreenView(name);
        const view = { ContentID: '', ContentType: ScreenNames.SEARCH_RESULT, Content: content };
        GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, view);
      }
      return () => void shownResults.delete(routeKey);
    },
    reach({ articleId, mainCategory }: Article, position: number) {
      reportInList(EVT_ACTION.REACH, {
        categoryName: mainCategory,
        itemId: articleId,
        itemPosition: String(position),
        bucketId: reader().bucketId,
      });
    },
    tap(
      target: (typeof ListItemPressType)['Image' | 'Text'],
      { articleId, mainCategory }: Article,
      position: number,
      term: string,
    ) {
      const { accountId, bucketId } = reader();
      reportInList(`${EVT_ACTION.TAP_ARTICLE_LEFT_IMAGE}_${target}`, {
        searchKeyword: term,
        article_id: articleId,
        categoryName: mainCategory,
        // Spelt as the reports have it.
        accound_id: accountId,
        itemPosition: String(position),
        bucket_id: bucketId,
      });
    },
    loadMore() {
      reportInList(EVT_ACTION.LOAD_MORE, reader());
    },
  };
}

export function useSearchTracking() {
  const { getState } = useStore();
  return useMemo(() => trackSearch(getState), [getState]);
}
