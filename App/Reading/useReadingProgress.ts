import { useRef, useState } from 'react';
import type { TextRow } from './textRows';

type Options = {
  rows: readonly TextRow[];
  /** A row has come into sight for the first time. */
  onReach: (row: TextRow) => void;
  /** The end of the text is in sight. */
  onReachEnd: () => void;
};

/** Follows the reader down the page. The text ends with the section `end`; without one it has not come yet. */
export function useReadingProgress({ rows, onReach, onReachEnd }: Options) {
  const reached = useRef(new Set<string>());
  const [isEndVisible, setIsEndVisible] = useState(false);

  /** Takes the positions of the rows in sight. */
  const updateProgress = (inSight: readonly number[]) => {
    const end = rows.findIndex(({ section }) => section === 'end');
    if (inSight.length === 0 || end < 0) return;
    for (const position of inSight) {
      const row = rows[position];
      const key = row && `${row.section}-${row.index}`;
      if (!key || reached.current.has(key)) continue;
      reached.current.add(key);
      onReach(row);
    }
    const isAtEnd = (inSight.at(-1) ?? 0) >= end;
    if (isAtEnd) onReachEnd();
    setIsEndVisible(isAtEnd);
  };
  return { updateProgress, isEndVisible };
}
