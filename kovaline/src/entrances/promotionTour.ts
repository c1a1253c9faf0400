import type { HomePageEntranceItem } from './HomePageEntranceItem';

export type EntrancePair = readonly HomePageEntranceItem[];

/** The pages of the carousel, and how far the reader has come. */
export type Tour = {
  offers: string;
  pairs: readonly EntrancePair[];
  /** Where the pages stand. */
  page: number;
  /** The ids of those that have been reported as reached in this visit. */
  reached: Set<number>;
};

let lastTour: Tour | undefined;

/** Lists take down a row that is far away. When it comes back with the same entrances, the tour goes on. */
export function tourOf(entrances: readonly HomePageEntranceItem[]): Tour {
  const offers = entrances
    .map((entrance) => JSON.stringify(entrance))
    .sort()
    .join();
  if (lastTour?.offers !== offers) {
    lastTour = { offers, pairs: pairsOf(entrances), page: 0, reached: new Set() };
  }
  return lastTour;
}

const listeners = new Set<() => void>();

/** Another visit begins. The pages stay where they are. */
export function startTourAnew() {
  lastTour?.reached.clear();
  for (const listener of listeners) listener();
}

/** Calls back when another visit has begun. What it gives back ends that. */
export function onNewVisit(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** An odd number goes round twice, so that nobody stands alone: AB CA BC. */
function pairsOf(entrances: readonly HomePageEntranceItem[]): readonly EntrancePair[] {
  const all = entrances.length % 2 === 0 ? entrances : [...entrances, ...entrances];
  return Array.from({ length: all.length / 2 }, (_, at) => all.slice(2 * at, 2 * at + 2));
}
