import { type ReactNode, type Ref, useState } from 'react';

export type PagerProps = {
  count: number;
  renderPage: (page: number, selected: number) => ReactNode;
  /** Names a page, so that the reader stays on it when others come or go before it. */
  keyOf?: (page: number) => string;
  initialPage?: number;
  /** How many pages are drawn on each side of the selected one. */
  neighbours?: number;
  /** Pages that were visited stay drawn. */
  keepsVisited?: boolean;
  scrollEnabled?: boolean;
  onChange?: (page: number, previous: number) => void;
  ref?: Ref<PagerHandle>;
};

export type PagerHandle = { goTo: (page: number, options?: { animated?: boolean }) => void };

type Options = Omit<PagerProps, 'renderPage' | 'scrollEnabled' | 'ref'>;

/** Which page is selected, and which ones have to be drawn. */
export function usePages({
  count,
  keyOf = String,
  initialPage = 0,
  neighbours = 0,
  keepsVisited = false,
  onChange,
}: Options) {
  const keys = Array.from({ length: count }, (_, page) => keyOf(page));
  const [selectedKey, setSelectedKey] = useState(keys[initialPage] ?? '');
  const [visited, setVisited] = useState<ReadonlySet<string>>(new Set());
  // When the selected page is gone, the first one takes its place.
  const selected = Math.max(0, keys.indexOf(selectedKey));
  return {
    selected,
    /** Changes when a page comes, goes or moves. */
    order: keys.join('\n'),
    pages: keys.map((key, page) => ({
      key,
      page,
      isDrawn: Math.abs(page - selected) <= neighbours || (keepsVisited && visited.has(key)),
    })),
    select(page: number) {
      const key = keys[page];
      if (page === selected || key === undefined) return;
      setSelectedKey(key);
      setVisited((before) => new Set(before).add(keyOf(selected)));
      onChange?.(page, selected);
    },
  };
}
