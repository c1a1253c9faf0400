/*
 * Turns what happens on an episode's screen into a screen view or analytics events. The events
 * pass through `report`, which puts the user fields before the event fields, converts them and
 * hands them to the Tracker. Calls on one tracking object share its set of reached items, so the
 * object must outlive single renders for an item to be reported once.
 */
import { getSsoAccountId } from '@/Account';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { getDeviceId } from '@/Platform/device';
import type { StoreState } from '@/Store/state';
import type { OttTab } from '../programme';
import type { Episode, RelatedEpisode } from './Episode';

const { VIDEO_BACK_TO_ARTICLE, VIDEO_BACK_TO_EPISODE_LIST, VIDEO_RELATED_ARTICLE_LIST } =
  EVT_CATEGORY;
const { OTT_CLICK, OTT_REACH } = EVT_ACTION;

/**
 * Falls back to an empty ID if the episode has no video, so the event keeps the field.
 */
const getVideoId = ({ video }: Episode) => video?.videoId ?? '';

/** Returns the fields of analytics events about a related episode. */
const getRelatedEpisodeEventFields = (
  episode: Episode,
  item: RelatedEpisode,
  extraFields = {},
) => ({
  category: item.category,
  host: item.host,
  ...extraFields,
  item_position: episode.sectionRecommendation.indexOf(item),
  parent_article_id: episode.articleId,
  parent_video_id: getVideoId(episode),
  article_id: item.articleId || -1,
  video_id: item.video_id,
});

/** Sends the analytics events of an episode's screen. Keep the order of the fields, because reports depend on it. */
export function createEpisodeTracking(getState: () => StoreState) {
  // Reads the store at each event, so a sign-in after the creation of the tracking object still
  // reaches `account_id`.
  const report = (category: string, action: string, eventFields: object) => {
    const { auth, app } = getState();
    const userFields = {
      account_id: getSsoAccountId(auth),
      bucket_id: app.bucketId,
      anonymous_id: getDeviceId(),
      ts: Date.now(),
    };
    Tracker.trackEvent(category, action, toGaPiwikData({ ...userFields, ...eventFields }));
  };
  // Compares objects, not article IDs: episodes parsed again after a refresh are new objects and
  // count again. The weak references let the replaced ones be collected.
  const reached = new WeakSet<RelatedEpisode>();
  return {
    view({ articleId, sectionCategory, title }: Episode) {
      // For article '12', section 'News' and title 'Ferry', the name ends in `/12/News/Ferry`. An
      // empty section title leaves `/12//Ferry`, so the number of separators stays the same.
      const name = [ScreenNames.OTT_VIDEO_LIST, articleId, sectionCategory.title, title];
      Tracker.trackScreenView(name.join('/'));
    },
    openArticle: (episode: Episode, { title }: OttTab) =>
      report(VIDEO_BACK_TO_ARTICLE, OTT_CLICK, {
        category: title,
        video_id: getVideoId(episode),
        article_id: episode.articleId,
      }),
    back: (episode: Episode, { title }: OttTab) =>
      report(VIDEO_BACK_TO_EPISODE_LIST, OTT_CLICK, {
        category: title,
        video_id: getVideoId(episode),
        method: 'TopBackArrow',
        article_id: episode.articleId,
      }),
    /** Reports that a related episode became visible. Reports each episode once until the screen is refreshed. */
    reachRelated(episode: Episode, item: RelatedEpisode) {
      if (reached.has(item)) return;
      reached.add(item);
      report(VIDEO_RELATED_ARTICLE_LIST, OTT_REACH, getRelatedEpisodeEventFields(episode, item));
    },
    // `tap_item` lands between `host` and `item_position`. The position counts from 0 and is found
    // by identity, so `item` must come from this episode's own list; a copy would give -1.
    pressRelated: (episode: Episode, item: RelatedEpisode, tap_item: string) =>
      report(
        VIDEO_RELATED_ARTICLE_LIST,
        OTT_CLICK,
        getRelatedEpisodeEventFields(episode, item, { tap_item }),
      ),
  };
}

export type EpisodeTracking = ReturnType<typeof createEpisodeTracking>;
