import type { HomePageEntranceItem } from './HomePageEntranceItem';

export type EntrancePair = readonly HomePageEntranceItem[];

/** The state of the promotion carousel. Stored outside the component, because lists unmount off-screen rows. */
export type CarouselState = {
  /** Identifies the promotions in the carousel. Their order doesn't matter. */
  contentKey: string;
  pairs: readonly EntrancePair[];
  /** Index in `pairs` of the promotions on the current page. */
  page: number;
  /** IDs of the promotions whose impression has been reported. */
  reportedIds: Set<number>;
};

let lastState: CarouselState | undefined;

/** Returns the last carousel state if the promotions are the same, otherwise a new state. */
export function restoreOrCreateCarousel(entrances: readonly HomePageEntranceItem[]): CarouselState {
  const contentKey = entrances
    .map((entrance) => JSON.stringify(entrance))
    .sort()
    .join();
  if (lastState?.contentKey !== contentKey) {
    lastState = { contentKey, pairs: groupIntoPairs(entrances), page: 0, reportedIds: new Set() };
  }
  return lastState;
}

const listeners = new Set<() => void>();

/** Makes the carousel report an impression for each promotion again. */
export function resetImpressions() {
  lastState?.reportedIds.clear();
  for (const listener of listeners) listener();
}

/** Calls the listener after each `resetImpressions`. Returns a function that removes the listener. */
export function addImpressionsResetListener(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Groups the promotions into pairs. If their number is odd, uses each promotion twice: ABC becomes AB, CA, BC. */
function groupIntoPairs(entrances: readonly HomePageEntranceItem[]): readonly EntrancePair[] {
  const all = entrances.length % 2 === 0 ? entrances : [...entrances, ...entrances];
  return Array.from({ length: all.length / 2 }, (_, index) => all.slice(2 * index, 2 * index + 2));
}
