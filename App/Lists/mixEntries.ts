import { getAdConfigForItem, type PreparedAds } from '@/Ads/adPositions';
import type { AdConfig, AdSlot } from '@/Backend/DefaultAdConfig';
import { type CarouselPositions, carouselKinds } from './carousels';
import type { ListEntry, ShownEntry } from './entries';
import type { ListParams } from './listParams';
import { ListItemType, ListType } from './vocabulary';

/**
 * Puts ads and carousels before the entries at their positions. Positions count the list's own entries;
 * after the last one stands nothing.
 */
export const mixEntries = (
  entries: readonly ListEntry[],
  ads: PreparedAds,
  carousels: CarouselPositions = {},
): readonly ShownEntry[] =>
  entries.flatMap((entry, at): ShownEntry[] => {
    const slot = getAdConfigForItem(ads, at);
    return [
      // A new ad unit in an old place is a new row: nothing is left of the ad before.
      ...(slot ? [{ type: ListItemType.AD, id: slot.adTag, data: slot }] : []),
      ...carouselKinds.filter((kind) => carousels[kind] === at).map((type) => ({ type, id: type })),
      entry,
    ];
  });

const adKeys: Partial<Record<ListType, (params: ListParams) => keyof AdConfig | null>> = {
  [ListType.RECOMMEND]: () => 'LIST_RECOMMEND',
  [ListType.CATEGORY_ARTICLE]: ({ categoryId }) => `LIST_CATEGORY_${categoryId}`,
  [ListType.HOT_ARTICLE]: () => 'LIST_HOT',
  [ListType.VX_HOT_COMMENT]: () => 'LIST_HOT_COMMENT',
  [ListType.ISSUE_MORE]: () => 'ISSUE_DETAIL',
  [ListType.VX_GUEST]: () => null,
  [ListType.VX_FOLLOW]: () => null,
  [ListType.VX_FAN]: () => null,
  [ListType.ISSUE]: () => null,
};

const none: readonly AdSlot[] = [];

/** The ad slots of a list: its own, else those of all lists; some lists have none. */
export function adSlotsOf(adConfig: AdConfig, params: ListParams): readonly AdSlot[] {
  const keyOf = adKeys[params.listType];
  const key = keyOf ? keyOf(params) : 'LIST_DEFAULT';
  if (!key) return none;
  const slots = adConfig[key];
  return Array.isArray(slots) ? slots : (adConfig.LIST_DEFAULT ?? none);
}
