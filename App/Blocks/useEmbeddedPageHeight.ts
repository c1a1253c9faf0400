import { useRef, useState } from 'react';

const heights = new Map<string, number>();
const MAX_STORED_HEIGHTS = 50;

/** Higher pages scroll inside their frame, so that the user can get past them. */
const MAX_HEIGHT = 10_000;

function storeHeight(html: string, newHeight: number) {
  const height = Math.min(newHeight, MAX_HEIGHT);
  heights.delete(html);
  heights.set(html, height);
  const [oldest] = heights.keys();
  if (heights.size > MAX_STORED_HEIGHTS && oldest !== undefined) heights.delete(oldest);
  return height;
}

/**
 * The height of an embedded page, and functions to update it. A page that is mounted again or reloads has its last
 * height immediately and can't shrink until it has loaded, so the text around it doesn't move. `loads` is the number of
 * reloads.
 */
export function useEmbeddedPageHeight(html: string, initialHeight: number, loads: number) {
  const getStoredHeight = () => heights.get(html) ?? initialHeight;
  const [height, setHeight] = useState(getStoredHeight);
  const reportedHeightRef = useRef(0);
  /** The value of `loads` when the page last loaded completely. */
  const completeLoadRef = useRef<number>(undefined);
  const applyHeight = () => {
    const minHeight = completeLoadRef.current === loads ? 0 : getStoredHeight();
    if (reportedHeightRef.current > minHeight)
      setHeight(storeHeight(html, reportedHeightRef.current));
  };
  return {
    height,
    updateHeight(next: number) {
      reportedHeightRef.current = next;
      applyHeight();
    },
    markAsLoaded() {
      completeLoadRef.current = loads;
      applyHeight();
    },
  };
}
