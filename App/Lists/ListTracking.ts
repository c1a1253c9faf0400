import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY, EVT_MODIFIERS } from '@/Analytics/trackingTables';
import { t } from '@/I18n/translator';
import { ArticleContentType, ListItemPressType, ListItemType, type Video } from '@/News';
import { getAppVersion } from '@/Platform/device';
import type { OnPressItem } from './cards/cardProps';
import { isListEntry, type ListRow } from './listRows';
import { rowKinds, type TrackedIds } from './rowKinds';

const { v2Suffix } = EVT_MODIFIERS;

/** The names that a kind of list uses in its analytics events. */
export type ListTrackingConfig = {
  category: string;
  /** Appended to `category`. Default: "v2". Share events always have the default suffix. */
  suffix?: string;
  /**
   * Defines the channel name in the list's events:
   * - A translation key: the translated text.
   * - Undefined: the `categoryName` of the list.
   * - Null: the `categoryName` in share events, and no channel name in other events.
   */
  channel?: 'recommend' | 'popular' | null;
  /**
   * Name of the event field for an entry's id. If undefined, the list sends no Reach, LoadMore and PullRefresh events.
   */
  idField?: 'articleId' | 'itemId' | 'issueId';
};

const tapActions: Partial<Record<Parameters<OnPressItem>[1], string>> = {
  [ListItemPressType.VideoBigImage]: EVT_ACTION.TAP_INLINE_VIDEO,
  [ListItemPressType.BigImage]: EVT_ACTION.TAP_ARTICLE_BIG_IMAGE,
  [ListItemPressType.ThreeImage]: EVT_ACTION.TAP_ARTICLE_THREE_IMAGE,
};

/** The analytics event for a tap on an entry that is not an article. The entry's position is appended to `fields`. */
export type TapEvent = { action: string; fields: object };

type Options = {
  trackingConfig?: ListTrackingConfig;
  categoryName?: string;
  /** Whether an entry sends a Reach event each time it becomes visible, not only the first time. */
  isPlain?: boolean;
  getBucketId: () => string;
};

/**
 * Returns functions that send the analytics events of a list. Don't reorder payload fields: servers read them by
 * position.
 */
export function createListTracking({
  trackingConfig = { category: EVT_CATEGORY.ARTICLE_LIST },
  categoryName,
  isPlain,
  getBucketId,
}: Options) {
  const { category, suffix = v2Suffix, channel, idField } = trackingConfig;
  const getChannelFields = (channelName?: string) => (channel === null ? {} : { channelName });
  const channelName = () => (channel ? t(channel) : categoryName);
  // In tap and share events, the popular list also uses the channel name of the recommendation list.
  const tapChannelName = () => (channel ? t('recommend') : categoryName);
  const track = (action: string, fields: object, eventCategory = category + suffix) => {
    const payload = toGaPiwikData({ ...fields, appBucketId: getBucketId() });
    Tracker.trackEvent(eventCategory, action, payload);
  };
  let reachedIds = new Set<string>();

  return {
    reset() {
      reachedIds = new Set();
    },
    /** Sends Reach events for entries that become visible. Expects the visible rows from top to bottom. */
    reach(visibleRows: readonly { entry: ListRow; index: number }[]) {
      const [first] = visibleRows;
      if (first?.entry.type === ListItemType.HOT_COMMENT) {
        const fields = { channelName: channelName(), itemPosition: first.index };
        track(EVT_ACTION.HOT_COMMENT_REACH, fields, EVT_CATEGORY.HOT_COMMENT);
      }
      if (!idField) return;
      const previousIds = reachedIds;
      reachedIds = new Set(isPlain ? [] : previousIds);
      for (const { entry, index } of visibleRows) {
        const id = getTrackedEntryId(entry);
        if (id === null) continue;
        const isNew = !previousIds.has(id) && !reachedIds.has(id);
        reachedIds.add(id);
        if (!isNew) continue;
        const itemPosition = String(index);
        track(EVT_ACTION.REACH, {
          ...getChannelFields(channelName()),
          [idField]: id,
          itemPosition,
        });
      }
    },
    loadMore({ type, id }: ListRow, position: number) {
      if (!idField) return;
      const hasId = type === ListItemType.ARTICLE || type === ListItemType.ISSUE;
      const lastEntry = channel && { itemId: hasId ? id : -1, itemPosition: String(position) };
      track(EVT_ACTION.LOAD_MORE, { ...getChannelFields(channelName()), ...lastEntry });
    },
    pullToRefresh() {
      if (!idField || channel === null) return;
      track(EVT_ACTION.PULL_REFRESH, { channelName: channelName(), timeStamp: Date.now() });
    },
    tap(
      [target, card]: Parameters<OnPressItem>,
      { id, position, contentType }: { id?: string; position: number; contentType?: string },
      customEvent?: TapEvent,
    ) {
      const action =
        contentType === ArticleContentType.PHOTOSTORY
          ? EVT_ACTION.TAP_PHOTOSTORY
          : (tapActions[card] ?? EVT_ACTION.TAP_ARTICLE_LEFT_IMAGE);
      const { action: name, fields } = customEvent ?? {
        action,
        fields: { ...getChannelFields(tapChannelName()), articleId: id },
      };
      track(`${name}_${target}`, { ...fields, itemPosition: position });
    },
    share(ids: TrackedIds | undefined, position: number, accountId: string | null) {
      const payload = {
        accountId,
        ...ids,
        // The issue list is not a channel, so its events have no channel name.
        ...(idField !== 'issueId' && { channelName: tapChannelName() }),
        itemPosition: position,
      };
      track(EVT_ACTION.TAP_ARTICLE_FOOTER_SHARE_BUTTON, payload, category + v2Suffix);
    },
  };
}

/** Tracks that the user has started a video in a list. */
export function trackVideoStart({ type, videoId }: Pick<Video, 'type' | 'videoId'>) {
  if (!videoId) return;
  Tracker.trackEvent(EVT_CATEGORY.PLAYER, EVT_ACTION.TAP_PLAYER, {
    ga: `${type}/${videoId}`,
    piwik: { videoID: videoId, videoType: type, ts: Date.now(), appVer: getAppVersion() },
  });
}

/** Returns the id for the Reach event, or null for rows without this event, such as ads and carousels. */
function getTrackedEntryId(row: ListRow): string | null {
  if (!isListEntry(row)) return null;
  const ids = rowKinds.get(row.type)?.getTrackedIds?.(row);
  if (!ids) return null;
  return 'articleId' in ids ? ids.articleId : ids.issueId;
}

export type ListTracking = ReturnType<typeof createListTracking>;
