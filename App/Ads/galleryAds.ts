import type { AdSlot } from '@/Backend/DefaultAdConfig';

// Galleries read positions in their own way: "1...5" is every fifth picture from 1 on, "4" every fourth.

const getAdStartIndex = ({ positions }: AdSlot): number =>
  Number(positions.slice(0, Math.max(0, positions.indexOf('.'))));

const getSwipeCount = ({ positions }: AdSlot): number =>
  Number(positions.slice(positions.lastIndexOf('.') + 1));

/** A page of a gallery. Galleries know it by its tag and by having no `type`. */
export type GalleryAd = Pick<AdSlot, 'adTag' | 'sizes' | 'width' | 'height'>;

/** Puts ads between the pages of a gallery, never before the first or the last. */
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
