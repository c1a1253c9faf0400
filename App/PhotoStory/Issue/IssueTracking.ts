import { getSignOnId } from '@/Account';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import type { Issue } from '@/News';
import type { StoreState } from '@/Store/state';

/** The last screen view of each open issue, by the key of its route. */
export const issueScreenNames = new Map<string, string>();

/** Reports what the reader does on the page of one issue. */
export function trackIssue(issueId: string, getState: () => StoreState) {
  const payload = (own: object = {}) =>
    toGaPiwikData({ issueId, ...own, appBucketId: getState().app.bucketId });
  const report = (action: string, own?: object) =>
    Tracker.trackEvent(EVT_CATEGORY.Issue_View, action, payload(own));
  const place = (at: number) => ({ itemPosition: String(at) });

  return {
    /** The issue is there; once for each screen. */
    view(routeKey: string, { title }: Issue) {
      if (!title || issueScreenNames.has(routeKey)) return;
      const name = [ScreenNames.ISSUE_DETAIL, issueId, title].join('/');
      issueScreenNames.set(routeKey, name);
      Tracker.trackScreenView(name);
      GTMTracker.trackEvent(APP_GTM_EVENT.PAGE_VIEW, {
        ContentID: issueId,
        Content: title,
        ContentType: ScreenNames.ISSUE_DETAIL,
      });
    },
    share(zone: string) {
      const { app, auth } = getState();
      const fields = { issueId, appBucketId: app.bucketId, account_id: getSignOnId(auth) };
      Tracker.trackEvent(EVT_CATEGORY.Issue_View, EVT_ACTION.Tap_Share, toGaPiwikData(fields));
      GTMTracker.trackEvent(APP_GTM_EVENT.SHARE, {
        Content: zone,
        ContentType: ScreenNames.ISSUE_DETAIL,
        ContentID: issueId,
      });
    },
    picture: (mediaId: string | undefined, at: number) =>
      report(EVT_ACTION.Tap_Image, { mediaId, ...place(at) }),
    morePictures: () => report(EVT_ACTION.Tap_Image_More),
    video: (videoId: string, at: number) =>
      report(EVT_ACTION.Tap_Inline_Video_Image, { videoId, ...place(at) }),
    article: (articleId: string, at: number, target: string) =>
      report(`${EVT_ACTION.TAP_ARTICLE_LEFT_IMAGE}_${target}`, { articleId, ...place(at) }),
    moreArticles: (at: number) => report(EVT_ACTION.Tap_More_Article, place(at)),
    readMore: () => report(EVT_ACTION.Tap_Read_More),
    back: () => report(EVT_ACTION.TAP_BACK),
  };
}

export type IssueReports = ReturnType<typeof trackIssue>;
