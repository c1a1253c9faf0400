import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { getRowKey, type TextRow } from './textRows';

/** Delays a corrected text until the user scrolls back to the top, because it could move the visible line. */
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
  /** Call this function with the indexes of the visible rows, or with an empty array if the page is hidden. */
  const onVisibleRowsChange = ([firstVisible]: readonly number[]) => {
    if (firstVisible !== undefined)
      setIsHeaderHidden(displayedRows.slice(0, firstVisible + 1).some(isTextBlock));
  };
  return { rows: displayedRows, onVisibleRowsChange };
}

/** If the text has changed, returns the previous text with the new rows below it, for example the comments. */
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
