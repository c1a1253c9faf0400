import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { getRowKey, type TextRow } from './textRows';

/**
 * Keeps the rows of a text while the user reads, because a correction could move the visible line. The
 * corrected text appears when the user scrolls back to the top or opens the page again.
 */
export function useStableRows(rows: readonly TextRow[]) {
  const [isHeaderHidden, setIsHeaderHidden] = useState(false);
  const lastRows = useRef(rows);
  const stableRows = useMemo(
    () => (isHeaderHidden ? keepText(lastRows.current, rows) : rows),
    [isHeaderHidden, rows],
  );
  useLayoutEffect(() => {
    lastRows.current = stableRows;
  }, [stableRows]);
  /** Receives the indexes of the visible rows. There are none while the page is hidden. */
  const onVisibleRowsChange = ([firstVisible]: readonly number[]) => {
    if (firstVisible !== undefined)
      setIsHeaderHidden(stableRows.slice(0, firstVisible + 1).some(isBlock));
  };
  return { rows: stableRows, onVisibleRowsChange };
}

/** Keeps the old text, but updates the rows below it, for example the comments. */
function keepText(previous: readonly TextRow[], rows: readonly TextRow[]) {
  const hasTextChanged =
    isComplete(previous) && isComplete(rows) && getBlockKeys(previous) !== getBlockKeys(rows);
  return hasTextChanged
    ? [...previous.slice(0, findEnd(previous)), ...rows.slice(findEnd(rows))]
    : rows;
}

const findEnd = (rows: readonly TextRow[]) => rows.findIndex(({ section }) => section === 'end');
const isComplete = (rows: readonly TextRow[]) => findEnd(rows) !== -1;
const isBlock = ({ section }: TextRow) => section === 'block';
const getBlockKeys = (rows: readonly TextRow[]) => rows.filter(isBlock).map(getRowKey).join();
