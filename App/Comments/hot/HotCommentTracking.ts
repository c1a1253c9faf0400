/*
 * Builds the analytics events for two places, the carousel and the ranking. Both factories pass an
 * action and its own fields to `trackHotCommentEvent`, which puts the account id before them and
 * the bucket id after them. They share several actions, so the category tells the two places
 * apart. The factories take `getState` rather than a state, so that each event carries the account
 * and bucket of the moment it is sent.
 */
import { getSsoAccountId } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { isBackwardSwipe } from '@/Components/CardSwiper/isBackwardSwipe';
import { t } from '@/I18n/translator';
import type { OnPressItem } from '@/Lists';
import { ListItemPressType } from '@/News';
import type { StoreState } from '@/Store/state';
import type { ArticleWithHotComments } from './HotComment';

/** Sends an analytics event. Don't reorder the fields: servers read them by position. */
const trackHotCommentEvent = (
  category: string,
  action: string,
  { auth, app }: StoreState,
  fields: object,
) =>
  Tracker.trackEvent(
    category,
    action,
    toGaPiwikData({ accountId: getSsoAccountId(auth), ...fields, appBucketId: app.bucketId }),
  );

/** Returns functions that send the analytics events of the hot comment carousel. */
export function createHotCommentCarouselTracking(getState: () => StoreState) {
  const send = (action: string, fields: object) =>
    trackHotCommentEvent(EVT_CATEGORY.HOT_COMMENT, action, getState(), fields);
  // Fixes the action and returns the handler, so that news and share clicks send the same fields
  // in the same order. A missing `issueId` becomes 0, which keeps its position filled.
  const onNews =
    (action: string) =>
    ({ articleId, issueId }: ArticleWithHotComments, itemPosition: number) =>
      send(action, {
        articleId,
        issueId: issueId ?? 0,
        channelName: t('recommend'),
        itemPosition,
      });
  return {
    clickNews: onNews(EVT_ACTION.HOT_HOMMENT_CLICK_NEWS),
    clickShare: onNews(EVT_ACTION.HOT_HOMMENT_CLICK_SHARE),
    // Carries neither an issue id nor an item position, unlike the clicks above.
    clickReply: (articleId: string) =>
      send(EVT_ACTION.HOT_HOMMENT_CLICK_REPLY, { articleId, channelName: t('recommend') }),
    // `previous` and `last` serve only to find the direction and are not sent. A backward swipe is
    // reported as left, any other as right.
    swipe: (articleId: string, itemPosition: number, previous: number, last: number) =>
      send(
        isBackwardSwipe(itemPosition, previous, last)
          ? EVT_ACTION.HOT_COMMENT_SWIPE_LEFT
          : EVT_ACTION.HOT_COMMENT_SWIPE_RIGHT,
        { articleId, channelName: t('recommend'), itemPosition },
      ),
  };
}

/** Returns functions that send the analytics events of the hot comment ranking. */
export function createHotCommentRankingTracking(getState: () => StoreState) {
  // With the default, `tapBack` sends just the account id and the bucket id.
  const send = (action: string, fields: object = {}) =>
    trackHotCommentEvent(EVT_CATEGORY.HOT_COMMENT_LIST, action, getState(), fields);
  return {
    tapBack: () => send(EVT_ACTION.HOT_COMMENT_LIST_TAP_BACK),
    // Only a press on the image counts as a photo click; every other target is reported as a click
    // on the news. The ranking's events have no `channelName`, so their positions differ from
    // those of the carousel.
    click: (target: Parameters<OnPressItem>[0], articleId: string, itemPosition: number) =>
      send(
        target === ListItemPressType.Image
          ? EVT_ACTION.HOT_COMMENT_LIST_CLICK_PHOTO
          : EVT_ACTION.HOT_HOMMENT_CLICK_NEWS,
        { articleId, itemPosition },
      ),
    clickShare: (articleId: string, itemPosition: number) =>
      send(EVT_ACTION.HOT_HOMMENT_CLICK_SHARE, { articleId, itemPosition }),
    clickReply: (articleId: string) => send(EVT_ACTION.HOT_HOMMENT_CLICK_REPLY, { articleId }),
  };
}
