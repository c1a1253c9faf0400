import { hasPage } from '@/Home/channelPages';
import type { HomeMenuItem } from '@/Home/HomeMenuItem';
import { type ChannelParams, safeDecodeURIComponent } from '@/Links';

type Channels = readonly HomeMenuItem[];

/** Maps zone IDs to channel IDs. The publisher's older links contain a zone ID instead of the channel's ID. */
const channelIdByZone = new Map([
  [1, 1],
  [2, 22],
  [3, 20],
  [4, 19],
  [5, 363],
  [6, 63],
  [7, 7],
  [8, 25],
  [9, 206],
  [10, 23],
  [11, 64],
  [12, 50],
  [13, 18],
  [14, 4],
  [15, 39],
]);

/** Returns the index of the linked channel, or -1 if it isn't in the list. */
export function findChannelIndex(
  { channelId, zoneId, targetMenuItem, targetLink }: ChannelParams,
  channels: Channels,
): number {
  const id = channelId ?? channelIdByZone.get(zoneId ?? -1);
  const index = channels.findIndex(({ name, actionLink }) =>
    id === undefined ? name === targetMenuItem : actionLink === String(id),
  );
  if (index >= 0 || !targetLink) return index;
  // Skip channels without a page: selecting such a channel only follows its `actionLink`, which is `targetLink` again.
  return channels.findIndex(
    (channel) =>
      hasPage(channel) && normalizeLink(channel.actionLink) === normalizeLink(targetLink),
  );
}

/** Removes differences in scheme, trailing slash and escaping, so that links to the same page are equal. */
const normalizeLink = (link: string) =>
  safeDecodeURIComponent(link)
    .replace(/^https?:/, '')
    .replace(/\/$/, '');
