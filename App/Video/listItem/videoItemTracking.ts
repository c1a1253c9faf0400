import { getSsoAccountId } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY, EVT_MODIFIERS } from '@/Analytics/trackingTables';
import { t } from '@/I18n/translator';
import type { ListItemPressType } from '@/News';
import { getDeviceId } from '@/Platform/device';
import type { StoreState } from '@/Store/state';
import type { VideoItem } from './VideoItem';

/** The list that contains an item. Without an `eventCategory`, taps are not reported. */
export type ItemLocation = {
  eventCategory?: string;
  categoryName?: string;
  /** Who presents the programme. */
  host?: string;
  itemPosition?: number;
};

const { ARTICLE_LIST, RECOMMEND_LIST, HOT_ARTICLE_LIST, OTT_VIDEO_LIST, VIDEO_CATEGORY_LIST } =
  EVT_CATEGORY;

/** Functions that return the channel name for the analytics event of a tap, by `eventCategory`. */
const channelNames: Partial<Record<string, (categoryName: string) => string>> = {
  [ARTICLE_LIST]: (categoryName) => categoryName,
  [RECOMMEND_LIST]: () => t('recommend'),
  [HOT_ARTICLE_LIST]: () => t('popular'),
};

type Target = (typeof ListItemPressType)['Image' | 'Text'];

/** Tracks a tap on an item. Keep the order of the fields, because analytics reports depend on it. */
export function trackItemTap(
  { articleId, videoId }: VideoItem,
  { eventCategory, categoryName = '', host = '', itemPosition = 0 }: ItemLocation,
  target: Target,
  { auth, app }: StoreState,
) {
  if (!eventCategory) return;
  if (eventCategory === OTT_VIDEO_LIST) {
    const payload = toGaPiwikData({
      account_id: getSsoAccountId(auth) ?? '',
      bucket_id: app.bucketId,
      anonymous_id: getDeviceId(),
      category: categoryName,
      tap_item: `BigVideo_${target}`,
      host,
      item_position: itemPosition,
      article_id: articleId ?? -1,
      video_id: videoId ?? '',
      ts: Date.now(),
    });
    return Tracker.trackEvent(VIDEO_CATEGORY_LIST, EVT_ACTION.OTT_CLICK, payload);
  }
  const channelName = channelNames[eventCategory]?.(categoryName);
  const position = String(itemPosition);
  const isArticleList = channelName !== undefined;
  Tracker.trackEvent(
    isArticleList ? eventCategory + EVT_MODIFIERS.v2Suffix : eventCategory,
    `${EVT_ACTION.TAP_INLINE_VIDEO}_${target}`,
    toGaPiwikData(
      isArticleList
        ? {
            channelName,
            articleId: articleId ?? '-1',
            pressedItemPosition: position,
            appBucketId: app.bucketId,
          }
        : { itemPosition: position },
    ),
  );
}
