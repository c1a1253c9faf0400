import { useSyncExternalStore } from 'react';

type Sight = 'edge' | 'centre';

/**
 * What of a list the reader sees. Only rows that ask are drawn again when it changes: neither scrolling
 * nor a screen that opens over the list draws anything else.
 */
export function createVisibilityTracker() {
  let rows: ReadonlyMap<number, Sight> = new Map();
  let isSeen = false;
  const listeners = new Set<() => void>();
  const tell = () => {
    for (const listener of listeners) listener();
  };
  return {
    /** Takes the indexes in sight, from the top down. The first and the last are not in the centre. */
    update(indexes: readonly number[]) {
      const hasEdges = indexes.length >= 3;
      rows = new Map(
        indexes.map((index, at) => [
          index,
          hasEdges && (at === 0 || at === indexes.length - 1) ? 'edge' : 'centre',
        ]),
      );
      tell();
    },
    /** Of a list that is covered no row is in sight. */
    setSeen(seen: boolean) {
      isSeen = seen;
      tell();
    },
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    isSeen: () => isSeen,
    sightOf: (index: number) => (isSeen ? rows.get(index) : undefined),
  };
}

export type VisibilityTracker = ReturnType<typeof createVisibilityTracker>;

export const useIsListVisible = ({ subscribe, isSeen }: VisibilityTracker) =>
  useSyncExternalStore(subscribe, isSeen);

export const useRowVisibility = ({ subscribe, sightOf }: VisibilityTracker, index: number) =>
  useSyncExternalStore(subscribe, () => sightOf(index));
