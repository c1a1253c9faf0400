import type { AdSlot } from '@/Backend/DefaultAdConfig';

/** The ad slots of a list with their parsed positions. Pass them to `getAdConfigForItem`. */
export type PreparedAds = {
  fixedAds: ReadonlyMap<string, AdSlot>;
  /** Sorted by `start`, the position of an ad's first copy. If several ads match a position, the first one appears. */
  repeatedAds: readonly RepeatedAd[];
};

type RepeatedAd = { start: number; interval: number; slot: AdSlot };

/** Parses the positions of the slots, such as "1,3" or "12...9", which means 12, 21, 30 and so on. */
export function prepareAdConfig(slots: readonly AdSlot[] = []): PreparedAds {
  const fixedAds = new Map<string, AdSlot>();
  const repeatedAds = new Map<number, RepeatedAd>();
  for (const slot of slots) {
    if (!slot.positions) continue;
    const [fixedText = '', intervalText = ''] = slot.positions.split('...');
    const positions = fixedText.split(',');
    for (const position of positions) if (!fixedAds.has(position)) fixedAds.set(position, slot);
    const start = Number.parseInt(positions.at(-1) ?? '', 10);
    const interval = Number.parseInt(intervalText, 10);
    if (interval && !repeatedAds.has(start))
      repeatedAds.set(start, { start: start || 0, interval, slot });
  }
  const sorted = [...repeatedAds].sort(([a], [b]) => getSortableStart(a) - getSortableStart(b));
  return { fixedAds, repeatedAds: sorted.map(([, ad]) => ad) };
}

/** Returns the sort key of a repeated ad. Ads without a start position, such as "...10", come last. */
const getSortableStart = (startOrNaN: number) => (startOrNaN >= 0 ? startOrNaN : Number.MAX_VALUE);

/** Returns the slot of the ad that appears before the item at `index`, or undefined if there is no ad. */
export function getAdConfigForItem(ads: PreparedAds | undefined, index: number) {
  const repeatedAd = ads?.repeatedAds.find(
    ({ start, interval }) => start <= index && (index - start) % interval === 0,
  );
  return ads?.fixedAds.get(String(index)) ?? repeatedAd?.slot;
}
