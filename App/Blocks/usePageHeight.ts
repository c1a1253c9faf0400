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
 * How high a page stands in a text. When it comes back into sight, or begins anew, it has its height at once, and
 * only grows until it has loaded: the text around it stays. `loads` counts its beginnings.
 */
export function usePageHeight(html: string, otherwise: number, loads: number) {
  const known = () => heights.get(html) ?? otherwise;
  const [height, setHeight] = useState(known);
  const page = useRef({ loads, told: 0, isLoaded: false });
  const change = (news: { told: number } | { isLoaded: true }) => {
    const before = page.current.loads === loads ? page.current : { told: 0, isLoaded: false };
    page.current = { ...before, ...news, loads };
    const { told, isLoaded } = page.current;
    if (told > (isLoaded ? 0 : known())) setHeight(keep(html, told));
  };
  return {
    height,
    tellHeight: (told: number) => change({ told }),
    tellLoaded: () => change({ isLoaded: true }),
  };
}
