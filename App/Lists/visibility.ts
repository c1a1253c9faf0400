import { useSyncExternalStore } from 'react';

type Sight = 'edge' | 'centre';

/**
 * Which rows of a list are in sight. Only rows that ask are drawn again when it changes: scrolling
 * draws nothing else and tells the store nothing.
 */
export function createVisibility() {
  let rows: ReadonlyMap<number, Sight> = new Map();
  const listeners = new Set<() => void>();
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
      for (const listener of listeners) listener();
    },
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    sightOf: (index: number) => rows.get(index),
  };
}

export type Visibility = ReturnType<typeof createVisibility>;

export const useSight = ({ subscribe, sightOf }: Visibility, index: number) =>
  useSyncExternalStore(subscribe, () => sightOf(index));
