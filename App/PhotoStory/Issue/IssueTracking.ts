/*
 * Builds the analytics functions of one issue, bound to its ID and to the store. Simple taps go
 * through a shared helper that adds the common fields, while views and shares are also sent to the
 * tag manager. The map of screen names outlives the functions and is what prevents double view
 * events, so the screen has to remove its entry when it closes.
 */
import { getSsoAccountId } from '@/Account';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import type { Issue } from '@/News';
import type { StoreState } from '@/Store/state';

/** The screen names of the open issues for analytics, by route key. */
export const issueScreenNames = new Map<string, string>();

/** Creates the functions that send the analytics events of an issue's screen. */
export function createIssueTracking(issueId: string, getState: () => StoreState) {
  // The bucket ID is read when an event is sent, not when the functions are created. It is spread
  // last, so the given fields can't replace it.
  const createPayload = (fields: object = {}) =>
    toGaPiwikData({ issueId, ...fields, appBucketId: getState().app.bucketId });
  const trackAction = (action: string, fields?: object) =>
    Tracker.trackEvent(EVT_CATEGORY.Issue_View, action, createPayload(fields));
  // Positions are sent as text and start at zero, so the first item is "0".
  const withPosition = (index: number) => ({ itemPosition: String(index) });

  return {
    /** Tracks the view of an issue, once per screen. Call it when the issue has loaded. */
    trackView(routeKey: string, { title }: Issue) {
      // An untitled issue isn't registered, so a later call with a title can still count.
      if (!title || issueScreenNames.has(routeKey)) return;
      // For issue 12 titled "Sport", the name is the detail screen's name followed by /12/Sport.
      const name = [ScreenNames.ISSUE_DETAIL, issueId, title].join('/');
      issueScreenNames.set(routeKey, name);
      Tracker.trackScreenView(name);
      GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, {
        ContentID: issueId,
        Content: title,
        ContentType: ScreenNames.ISSUE_DETAIL,
      });
    },
    // Builds its payload by hand because it also needs the account ID. One read of the state
    // supplies both the bucket and the account.
    trackShare(zone: string) {
      const { app, auth } = getState();
      const fields = { issueId, appBucketId: app.bucketId, account_id: getSsoAccountId(auth) };
      Tracker.trackEvent(EVT_CATEGORY.Issue_View, EVT_ACTION.Tap_Share, toGaPiwikData(fields));
      GTMTracker.trackEvent(APP_GTM_EVENT.SHARE, {
        Content: zone,
        ContentType: ScreenNames.ISSUE_DETAIL,
        ContentID: issueId,
      });
    },
    trackImageTap: (mediaId: string | undefined, index: number) =>
      trackAction(EVT_ACTION.Tap_Image, { mediaId, ...withPosition(index) }),
    trackMoreImagesTap: () => trackAction(EVT_ACTION.Tap_Image_More),
    trackVideoTap: (videoId: string, index: number) =>
      trackAction(EVT_ACTION.Tap_Inline_Video_Image, { videoId, ...withPosition(index) }),
    // The touched part becomes a suffix of the action: the target "title" gives an action that
    // ends in _title.
    trackArticleTap: (articleId: string, index: number, target: string) =>
      trackAction(`${EVT_ACTION.TAP_ARTICLE_LEFT_IMAGE}_${target}`, {
        articleId,
        ...withPosition(index),
      }),
    trackMoreArticlesTap: (index: number) =>
      trackAction(EVT_ACTION.Tap_More_Article, withPosition(index)),
    trackReadMore: () => trackAction(EVT_ACTION.Tap_Read_More),
    trackBack: () => trackAction(EVT_ACTION.TAP_BACK),
  };
}

/**
 * Derived from the factory, so a new function there reaches the components' props without a second
 * declaration.
 */
export type IssueTracking = ReturnType<typeof createIssueTracking>;
