import { useRef, useState } from 'react';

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
 * How high a page stands in a text. When it comes back into sight, or begins anew, it has its height at once, and only
 * grows until all of it has come: the text around it stays. `loads` counts its beginnings.
 */
export function useEmbeddedPageHeight(html: string, otherwise: number, loads: number) {
  const known = () => heights.get(html) ?? otherwise;
  const [height, setHeight] = useState(known);
  const told = useRef(0);
  /** The beginning of which all has come. */
  const whole = useRef<number>(undefined);
  const follow = () => {
    const least = whole.current === loads ? 0 : known();
    if (told.current > least) setHeight(keep(html, told.current));
  };
  return {
    height,
    updateHeight(next: number) {
      told.current = next;
      follow();
    },
    markAsLoaded() {
      whole.current = loads;
      follow();
    },
  };
}
