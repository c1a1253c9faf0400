import {
  type ReactNode,
  type Ref,
  useDeferredValue,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';

export type PagerProps = {
  count: number;
  renderPage: (page: number, selected: number) => ReactNode;
  /** Names a page, so that the reader stays on it when others come or go before it. */
  getPageKey?: (page: number) => string;
  initialPage?: number;
  /** How many pages are drawn on each side of the selected one. */
  offscreenPageLimit?: number;
  /** So many of the pages that were left last stay drawn, wherever they stand. */
  visitedPageLimit?: number;
  /** Without it the reader stays on his page, as under a zoomed picture. `goTo` still leads away. */
  scrollEnabled?: boolean;
  /** In browsers a mouse turns the pages. Else it marks their texts. */
  canDragWithMouse?: boolean;
  /** Called when a page has arrived; a swipe that is taken back turns no page. */
  onChange?: (page: number, previous: number) => void;
  /** The pages leave their place, or rest again: until then nobody knows which one the reader means. */
  onMove?: (isMoving: boolean) => void;
  ref?: Ref<PagerHandle>;
};

export type PagerHandle = { goTo: (page: number, options?: { animated?: boolean }) => void };

type Options = Omit<
  PagerProps,
  'renderPage' | 'scrollEnabled' | 'canDragWithMouse' | 'onMove' | 'ref'
>;

/** Which page is selected, and which ones have to be drawn. */
export function usePages({
  count,
  getPageKey = String,
  initialPage = 0,
  offscreenPageLimit = 0,
  visitedPageLimit = 0,
  onChange,
}: Options) {
  const keys = Array.from({ length: count }, (_, page) => getPageKey(page));
  // When the selected page is gone, the first one takes its place; without pages there is none.
  const pageOf = (key: string) => Math.min(Math.max(0, keys.indexOf(key)), count - 1);
  const [place, setPlace] = useState(() => {
    const key = keys[initialPage] ?? '';
    return { key, page: pageOf(key), moves: 0 };
  });
  const selected = pageOf(place.key);
  if (place.page !== selected) setPlace({ ...place, page: selected, moves: place.moves + 1 });
  // The pages follow as soon as there is time: drawing them never holds up the reader's finger.
  const drawn = pageOf(useDeferredValue(place.key));

  /** The latest first: that is the drawn one. */
  const [visited, setVisited] = useState<readonly string[]>([]);
  const drawnKey = keys[drawn];
  if (visitedPageLimit > 0 && drawnKey !== undefined && drawnKey !== visited[0]) {
    const earlier = visited.filter((key) => key !== drawnKey);
    setVisited([drawnKey, ...earlier.slice(0, visitedPageLimit)]);
  }

  // A page that was gone to arrives once more when the phone has brought it.
  const arrived = useRef(selected);
  useLayoutEffect(() => {
    arrived.current = selected;
  }, [selected]);

  return {
    selected,
    /** The selected page, as far as the content of the pages knows. */
    drawn,
    /** Grows when pages that came or went have moved the selected one; what scrolls does not notice. */
    moves: place.moves,
    pages: keys.map((key, page) => ({
      key,
      page,
      isDrawn: Math.abs(page - drawn) <= offscreenPageLimit || visited.includes(key),
    })),
    /** The pages have come to rest at this one. */
    arrive(page: number) {
      const key = keys[page];
      const previous = arrived.current;
      if (page === previous || key === undefined) return;
      arrived.current = page;
      setPlace(({ moves }) => ({ key, page, moves }));
      onChange?.(page, previous);
    },
  };
}
