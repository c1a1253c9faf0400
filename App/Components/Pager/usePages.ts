import { type ReactNode, type Ref, useDeferredValue, useState } from 'react';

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
  // When the selected page is gone, the first one takes its place.
  const pageOf = (key: string) => Math.max(0, keys.indexOf(key));
  const [selectedKey, setSelectedKey] = useState(keys[initialPage] ?? '');
  const selected = pageOf(selectedKey);
  // The pages follow as soon as there is time: drawing them never holds up the reader's finger.
  const drawn = pageOf(useDeferredValue(selectedKey));

  const [visited, setVisited] = useState<ReadonlySet<string>>(new Set());
  const drawnKey = keys[drawn];
  if (keepsVisited && drawnKey !== undefined && !visited.has(drawnKey)) {
    setVisited(new Set(visited).add(drawnKey));
  }

  return {
    selected,
    /** The selected page, as far as the content of the pages knows. */
    drawn,
    /** Changes when a page comes, goes or moves. */
    order: keys.join('\n'),
    pages: keys.map((key, page) => ({
      key,
      page,
      isDrawn: Math.abs(page - drawn) <= neighbours || visited.has(key),
    })),
    select(page: number) {
      const key = keys[page];
      if (page === selected || key === undefined) return;
      setSelectedKey(key);
      onChange?.(page, selected);
    },
  };
}
