import type { AdSlot } from '@/Backend/DefaultAdConfig';

// Ad positions in a gallery are image indexes: "1...5" stands for 1, 6, 11 and so on, and "4" for 4, 8, 12 and so on.

const getAdStartIndex = ({ positions }: AdSlot): number =>
  Number(positions.slice(0, Math.max(0, positions.indexOf('.'))));

const getSwipeCount = ({ positions }: AdSlot): number =>
  Number(positions.slice(positions.lastIndexOf('.') + 1));

/** A gallery page that shows an ad. Unlike image pages, it has an `adTag` and no `type`. */
export type GalleryAd = Pick<AdSlot, 'adTag' | 'sizes' | 'width' | 'height'>;

/** Inserts ads between the pages of a gallery, but not before the first or the last page. */
export function mixAds<Item>(
  items: readonly Item[] = [],
  slot?: AdSlot,
): readonly (Item | GalleryAd)[] {
  if (!slot) return items;
  const { adTag, sizes, width, height } = slot;
  const start = getAdStartIndex(slot);
  const interval = getSwipeCount(slot);
  return items.flatMap((item, index) => {
    const isBetween = index > 0 && index < items.length - 1;
    return isBetween && index % interval === start
      ? [{ adTag, sizes, width, height }, item]
      : [item];
  });
}
