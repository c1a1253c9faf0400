import { useRef, useState } from 'react';
import type { TextRow } from './textRows';

type Options = {
  rows: readonly TextRow[];
  /** Called when a row becomes visible for the first time. */
  onReach: (row: TextRow) => void;
  /** Called when the visible rows change and the end of the text is visible. */
  onReachEnd: () => void;
};

/** Tracks how far the user has scrolled. */
export function useReadingProgress({ rows, onReach, onReachEnd }: Options) {
  const reached = useRef(new Set<string>());
  const [isEndVisible, setIsEndVisible] = useState(false);

  /** Call this function with the indexes of the visible rows whenever they change. */
  const updateProgress = (visibleIndexes: readonly number[]) => {
    // The section `end` marks the end of the text. It is missing until the text has loaded.
    const end = rows.findIndex(({ section }) => section === 'end');
    if (visibleIndexes.length === 0 || end < 0) return;
    for (const index of visibleIndexes) {
      const row = rows[index];
      const key = row && `${row.section}-${row.index}`;
      if (!key || reached.current.has(key)) continue;
      reached.current.add(key);
      onReach(row);
    }
    const isAtEnd = (visibleIndexes.at(-1) ?? 0) >= end;
    if (isAtEnd) onReachEnd();
    setIsEndVisible(isAtEnd);
  };
  return { updateProgress, isEndVisible };
}
