import { useSyncExternalStore } from 'react';

type RowPosition = 'edge' | 'centre';

/** Tracks which rows of a list are visible. Only components that subscribe re-render when that changes. */
export function createVisibilityTracker() {
  let rows: ReadonlyMap<number, RowPosition> = new Map();
  let isListVisible = false;
  const listeners = new Set<() => void>();
  const notify = () => {
    for (const listener of listeners) listener();
  };
  return {
    /** Expects the indexes of the visible rows from top to bottom, because the outer rows become `edge` rows. */
    update(indexes: readonly number[]) {
      const hasEdges = indexes.length >= 3;
      rows = new Map(
        indexes.map((index, at) => [
          index,
          hasEdges && (at === 0 || at === indexes.length - 1) ? 'edge' : 'centre',
        ]),
      );
      notify();
    },
    /** Pass false while another screen covers the list. All of its rows then count as hidden. */
    setVisible(isVisible: boolean) {
      isListVisible = isVisible;
      notify();
    },
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    isVisible: () => isListVisible,
    getRowPosition: (index: number) => (isListVisible ? rows.get(index) : undefined),
  };
}

export type VisibilityTracker = ReturnType<typeof createVisibilityTracker>;

export const useIsListVisible = ({ subscribe, isVisible }: VisibilityTracker) =>
  useSyncExternalStore(subscribe, isVisible);

export const useRowVisibility = ({ subscribe, getRowPosition }: VisibilityTracker, index: number) =>
  useSyncExternalStore(subscribe, () => getRowPosition(index));
