import { useRef, useState } from 'react';
import { useSelector } from '@/Store/hooks';

const heights = new Map<string, number>();
const LIMIT = 50;

/** A higher one scrolls in its place: the reader wants to get past it. */
const HIGHEST = 10_000;

function keep(html: string, told: number) {
  const height = Math.min(told, HIGHEST);
  heights.delete(html);
  heights.set(html, height);
  const [oldest] = heights.keys();
  if (heights.size > LIMIT && oldest !== undefined) heights.delete(oldest);
  return height;
}

/**
 * How high a page stands in a text. When it comes back into sight it has its height at once, and only grows until it
 * has loaded; without a network, or when it begins anew, it only grows: the text around it stays. `loads` counts its
 * beginnings.
 */
export function usePageHeight(html: string, otherwise: number, loads: number) {
  const isConnected = useSelector(({ networkState }) => networkState.isConnected);
  const known = () => heights.get(html) ?? otherwise;
  const [height, setHeight] = useState(known);
  const told = useRef(0);
  const isWhole = useRef(false);
  const follow = () => {
    const least = isWhole.current && loads === 0 ? 0 : known();
    if (told.current > least) setHeight(keep(html, told.current));
  };
  return {
    height,
    tellHeight(next: number) {
      told.current = next;
      follow();
    },
    tellLoaded() {
      isWhole.current ||= isConnected;
      follow();
    },
  };
}
