import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { getRowKey, type TextRow } from './textRows';

/**
 * Keeps the old text while the user is reading, so that a corrected text doesn't move the visible line. The
 * corrected text appears when the user scrolls back to the top or opens the page again.
 */
export function useRowsWithFrozenText(rows: readonly TextRow[]) {
  const [isHeaderHidden, setIsHeaderHidden] = useState(false);
  const lastRows = useRef(rows);
  const displayedRows = useMemo(
    () => (isHeaderHidden ? keepPreviousText(lastRows.current, rows) : rows),
    [isHeaderHidden, rows],
  );
  useLayoutEffect(() => {
    lastRows.current = displayedRows;
  }, [displayedRows]);
  /**
   * Call this function with the indexes of the visible rows whenever they change. Pass an empty array while the page
   * is hidden.
   */
  const onVisibleRowsChange = ([firstVisible]: readonly number[]) => {
    if (firstVisible !== undefined)
      setIsHeaderHidden(displayedRows.slice(0, firstVisible + 1).some(isTextBlock));
  };
  return { rows: displayedRows, onVisibleRowsChange };
}

/**
 * If the text has changed, returns the previous text, followed by the new rows below the text, for example the
 * comments. Otherwise returns `rows`.
 */
function keepPreviousText(previous: readonly TextRow[], rows: readonly TextRow[]) {
  const hasTextChanged =
    hasLoadedText(previous) &&
    hasLoadedText(rows) &&
    getTextFingerprint(previous) !== getTextFingerprint(rows);
  return hasTextChanged
    ? [...previous.slice(0, findIndexAfterText(previous)), ...rows.slice(findIndexAfterText(rows))]
    : rows;
}

const findIndexAfterText = (rows: readonly TextRow[]) =>
  rows.findIndex(({ section }) => section === 'end');
const hasLoadedText = (rows: readonly TextRow[]) => findIndexAfterText(rows) !== -1;
const isTextBlock = ({ section }: TextRow) => section === 'block';
const getTextFingerprint = (rows: readonly TextRow[]) =>
  rows.filter(isTextBlock).map(getRowKey).join();
