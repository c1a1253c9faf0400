import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { getRowKey, type TextRow } from './textRows';

/**
 * A text that is corrected while he reads would push his line away. Once its head is out of sight he keeps the one
 * that he has begun; the new one stands there when he comes back to the top, or opens the page again.
 */
export function useSteadyText(rows: readonly TextRow[]) {
  const [isBelow, setIsBelow] = useState(false);
  const last = useRef(rows);
  const steady = useMemo(() => (isBelow ? withTextOf(last.current, rows) : rows), [isBelow, rows]);
  useLayoutEffect(() => {
    last.current = steady;
  }, [steady]);
  /** Takes the positions of the rows in sight; there are none while the page is hidden. */
  const follow = ([first]: readonly number[]) => {
    if (first !== undefined) setIsBelow(steady.slice(0, first + 1).some(isBlock));
  };
  return { rows: steady, follow };
}

/** What follows the text, such as comments, changes as it likes. */
function withTextOf(before: readonly TextRow[], rows: readonly TextRow[]) {
  const isCorrected = isWhole(before) && isWhole(rows) && blocksOf(before) !== blocksOf(rows);
  return isCorrected ? [...before.slice(0, endOf(before)), ...rows.slice(endOf(rows))] : rows;
}

const endOf = (rows: readonly TextRow[]) => rows.findIndex(({ section }) => section === 'end');
const isWhole = (rows: readonly TextRow[]) => endOf(rows) !== -1;
const isBlock = ({ section }: TextRow) => section === 'block';
const blocksOf = (rows: readonly TextRow[]) => rows.filter(isBlock).map(getRowKey).join();
