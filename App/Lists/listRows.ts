import { getAdConfigForItem, type PreparedAds } from '@/Ads/adPositions';
import type { AdConfig, AdSlot } from '@/Backend/DefaultAdConfig';
import { makeUniqueKeys } from '@/Components/makeUniqueKeys';
import { type ListEntry, ListItemType } from '@/News';
import { type CarouselKind, type CarouselPositions, carouselKinds } from './carousels';
import { getListKind, type ListParams } from './listKinds';

/** A row of a list: an entry, an ad or a carousel. */
export type ListRow =
  ListEntry | { type: 'ad'; id: string; data: AdSlot } | { type: CarouselKind; id: string };

export const isListEntry = (row: ListRow): row is ListEntry =>
  row.type !== ListItemType.AD && 'data' in row;

/** Inserts ads and carousels between the entries. An ad or carousel with position 2 appears above `entries[2]`. */
export const insertAdsAndCarousels = (
  entries: readonly ListEntry[],
  ads: PreparedAds,
  carousels: CarouselPositions = {},
): readonly ListRow[] =>
  entries.flatMap((entry, at): ListRow[] => {
    const slot = getAdConfigForItem(ads, at);
    return [
      // Use the ad tag as the id, so that a new ad at the same position mounts a new row.
      ...(slot ? [{ type: ListItemType.AD, id: slot.adTag, data: slot }] : []),
      ...carouselKinds.filter((kind) => carousels[kind] === at).map((type) => ({ type, id: type })),
      entry,
    ];
  });

export const getRowKeys = (rows: readonly ListRow[]): readonly string[] =>
  makeUniqueKeys(rows.map(({ type, id }) => `${type}_${id}`));

const noSlots: readonly AdSlot[] = [];

/** Returns the ad slots of a list. Falls back to `LIST_DEFAULT` if the ad configuration has no slots for the list. */
export function getAdSlots(adConfig: AdConfig, params: ListParams): readonly AdSlot[] {
  const { getAdConfigKey: ads = () => 'LIST_DEFAULT' } = getListKind(params.listType);
  if (!ads) return noSlots;
  const slots = adConfig[ads(params)];
  return Array.isArray(slots) ? slots : (adConfig.LIST_DEFAULT ?? noSlots);
}
