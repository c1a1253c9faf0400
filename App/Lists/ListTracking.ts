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

/** How the reports of a kind of list are named. */
export type ListTrackingConfig = {
  category: string;
  /** Follows the category; shares have the usual one in every list. */
  suffix?: string;
  /** The name of a list that is no channel of the menu; null when reports carry none. */
  channel?: 'recommend' | 'popular' | null;
  /** Under which name an entry's id is reported; such a list reports the entries that are reached. */
  idField?: 'articleId' | 'itemId' | 'issueId';
};

const cardActions: Partial<Record<Parameters<OnPressItem>[1], string>> = {
  [ListItemPressType.VideoBigImage]: EVT_ACTION.TAP_INLINE_VIDEO,
  [ListItemPressType.BigImage]: EVT_ACTION.TAP_ARTICLE_BIG_IMAGE,
  [ListItemPressType.ThreeImage]: EVT_ACTION.TAP_ARTICLE_THREE_IMAGE,
};

/** What is told of a tap on entries that are no articles, before their position. */
export type TapEvent = { action: string; fields: object };

type Place = {
  reports?: ListTrackingConfig;
  categoryName?: string;
  /** Entries are reported each time they come into sight; in other lists once, until the list starts anew. */
  isPlain?: boolean;
  getBucketId: () => string;
};

/** Reports what the reader does with a list. The order of each payload's fields is part of the report. */
export function createListTracking({
  reports = { category: EVT_CATEGORY.ARTICLE_LIST },
  categoryName,
  isPlain,
  getBucketId,
}: Place) {
  const { category, suffix = v2Suffix, channel, idField } = reports;
  const ofChannel = (channelName?: string) => (channel === null ? {} : { channelName });
  const channelName = () => (channel ? t(channel) : categoryName);
  // Taps of the popular list count for the recommendations.
  const tapChannelName = () => (channel ? t('recommend') : categoryName);
  const report = (action: string, fields: object, under = category + suffix) => {
    const payload = toGaPiwikData({ ...fields, appBucketId: getBucketId() });
    Tracker.trackEvent(under, action, payload);
  };
  let reached = new Set<string>();

  return {
    startAnew() {
      reached = new Set();
    },
    /** Takes what is in sight, from the top down. */
    reach(inSight: readonly { entry: ListRow; at: number }[]) {
      const [first] = inSight;
      if (first?.entry.type === ListItemType.HOT_COMMENT) {
        const fields = { channelName: channelName(), itemPosition: first.at };
        report(EVT_ACTION.HOT_COMMENT_REACH, fields, EVT_CATEGORY.HOT_COMMENT);
      }
      if (!idField) return;
      const before = reached;
      reached = new Set(isPlain ? [] : before);
      for (const { entry, at } of inSight) {
        const id = reachedIdOf(entry);
        if (id === null) continue;
        const isNew = !before.has(id) && !reached.has(id);
        reached.add(id);
        if (!isNew) continue;
        const itemPosition = String(at);
        report(EVT_ACTION.REACH, { ...ofChannel(channelName()), [idField]: id, itemPosition });
      }
    },
    loadMore({ type, id }: ListRow, position: number) {
      if (!idField) return;
      const isNamed = type === ListItemType.ARTICLE || type === ListItemType.ISSUE;
      const last = channel && { itemId: isNamed ? id : -1, itemPosition: String(position) };
      report(EVT_ACTION.LOAD_MORE, { ...ofChannel(channelName()), ...last });
    },
    pullToRefresh() {
      if (!idField || channel === null) return;
      report(EVT_ACTION.PULL_REFRESH, { channelName: channelName(), timeStamp: Date.now() });
    },
    tap(
      [target, card]: Parameters<OnPressItem>,
      { id, position, contentType }: { id?: string; position: number; contentType?: string },
      own?: TapEvent,
    ) {
      const action =
        contentType === ArticleContentType.PHOTOSTORY
          ? EVT_ACTION.TAP_PHOTOSTORY
          : (cardActions[card] ?? EVT_ACTION.TAP_ARTICLE_LEFT_IMAGE);
      const { action: name, fields } = own ?? {
        action,
        fields: { ...ofChannel(tapChannelName()), articleId: id },
      };
      report(`${name}_${target}`, { ...fields, itemPosition: position });
    },
    share(ids: TrackedIds | undefined, position: number, accountId: string | null) {
      const payload = {
        accountId,
        ...ids,
        // A list of issues is no channel.
        ...(idField !== 'issueId' && { channelName: tapChannelName() }),
        itemPosition: position,
      };
      report(EVT_ACTION.TAP_ARTICLE_FOOTER_SHARE_BUTTON, payload, category + v2Suffix);
    },
  };
}

/** A film in a list is started. */
export function trackPlayerTap({ type, videoId }: Pick<Video, 'type' | 'videoId'>) {
  if (!videoId) return;
  Tracker.trackEvent(EVT_CATEGORY.PLAYER, EVT_ACTION.TAP_PLAYER, {
    ga: `${type}/${videoId}`,
    piwik: { videoID: videoId, videoType: type, ts: Date.now(), appVer: getAppVersion() },
  });
}

/** Ads and carousels are not among the entries that a reader reaches. */
function reachedIdOf(entry: ListRow): string | null {
  if (!isListEntry(entry)) return null;
  const ids = rowKinds.get(entry.type)?.getTrackedIds?.(entry);
  if (!ids) return null;
  return 'articleId' in ids ? ids.articleId : ids.issueId;
}

export type ListTracking = ReturnType<typeof createListTracking>;
