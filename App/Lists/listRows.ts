import { getAdConfigForItem, type PreparedAds } from '@/Ads/adPositions';
import type { AdConfig, AdSlot } from '@/Backend/DefaultAdConfig';
import { makeUniqueKeys } from '@/Components/makeUniqueKeys';
import { type ListEntry, ListItemType } from '@/News';
import { type CarouselKind, type CarouselPositions, carouselKinds } from './carousels';
import { getListKind, type ListParams } from './listKinds';

/** What a list shows: its entries, and what is mixed in between them. */
export type ListRow =
  ListEntry | { type: 'ad'; id: string; data: AdSlot } | { type: CarouselKind; id: string };

export const isListEntry = (entry: ListRow): entry is ListEntry =>
  entry.type !== ListItemType.AD && 'data' in entry;

/**
 * Puts ads and carousels before the entries at their positions. Positions count the list's own entries;
 * after the last one stands nothing.
 */
export const insertAdsAndCarousels = (
  entries: readonly ListEntry[],
  ads: PreparedAds,
  carousels: CarouselPositions = {},
): readonly ListRow[] =>
  entries.flatMap((entry, at): ListRow[] => {
    const slot = getAdConfigForItem(ads, at);
    return [
      // A new ad unit in an old place is a new row: nothing is left of the ad before.
      ...(slot ? [{ type: ListItemType.AD, id: slot.adTag, data: slot }] : []),
      ...carouselKinds.filter((kind) => carousels[kind] === at).map((type) => ({ type, id: type })),
      entry,
    ];
  });

export const getRowKeys = (entries: readonly ListRow[]): readonly string[] =>
  makeUniqueKeys(entries.map(({ type, id }) => `${type}_${id}`));

const none: readonly AdSlot[] = [];

/** The ad slots of a list: its own, else those of all lists; some lists have none. */
export function getAdSlots(adConfig: AdConfig, params: ListParams): readonly AdSlot[] {
  const { getAdConfigKey: ads = () => 'LIST_DEFAULT' } = getListKind(params.listType);
  if (!ads) return none;
  const slots = adConfig[ads(params)];
  return Array.isArray(slots) ? slots : (adConfig.LIST_DEFAULT ?? none);
}
