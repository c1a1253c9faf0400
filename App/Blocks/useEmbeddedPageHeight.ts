import { useRef, useState } from 'react';

const heights = new Map<string, number>();
const MAX_STORED_HEIGHTS = 50;

/** Maximum height in points. Higher pages scroll inside the WebView, so that the user can get past them. */
const MAX_HEIGHT = 10_000;

function cachePageHeight(html: string, newHeight: number) {
  const height = Math.min(newHeight, MAX_HEIGHT);
  heights.delete(html);
  heights.set(html, height);
  const [oldest] = heights.keys();
  if (heights.size > MAX_STORED_HEIGHTS && oldest !== undefined) heights.delete(oldest);
  return height;
}

/** Returns the height of an embedded page. A reloading page keeps its height, so the text around it doesn't move. */
export function useEmbeddedPageHeight(html: string, initialHeight: number, reloadCount: number) {
  const getStoredHeight = () => heights.get(html) ?? initialHeight;
  const [height, setHeight] = useState(getStoredHeight);
  const reportedHeightRef = useRef(0);
  /** The value of `reloadCount` when the page last loaded completely. */
  const completeLoadRef = useRef<number>(undefined);
  const applyHeight = () => {
    const minHeight = completeLoadRef.current === reloadCount ? 0 : getStoredHeight();
    if (reportedHeightRef.current > minHeight)
      setHeight(cachePageHeight(html, reportedHeightRef.current));
  };
  return {
    height,
    updateHeight(next: number) {
      reportedHeightRef.current = next;
      applyHeight();
    },
    markAsLoaded() {
      completeLoadRef.current = reloadCount;
      applyHeight();
    },
  };
}
