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
  /** Returns a unique key for a page. The page then stays selected when earlier pages are added or removed. */
  getPageKey?: (page: number) => string;
  initialPage?: number;
  /** Number of pages to render on each side of the selected page. */
  offscreenPageLimit?: number;
  /** Number of recently visited pages that stay rendered. */
  visitedPageLimit?: number;
  /** If false, the user can't swipe, for example because a photo is zoomed in. `goTo` still works. */
  scrollEnabled?: boolean;
  /** Lets the user drag the pages with the mouse, in browsers. Otherwise a drag selects text. */
  canDragWithMouse?: boolean;
  /** Called when the pages have settled on another page. Canceled swipes are not reported. */
  onChange?: (page: number, previous: number) => void;
  /** Called when the pages start and stop moving. While they move, the selected page may still change. */
  onMove?: (isMoving: boolean) => void;
  ref?: Ref<PagerHandle>;
};

export type PagerHandle = { goTo: (page: number, options?: { animated?: boolean }) => void };

type Options = Omit<
  PagerProps,
  'renderPage' | 'scrollEnabled' | 'canDragWithMouse' | 'onMove' | 'ref'
>;

/** Tracks the selected page and which pages to render. */
export function usePagerState({
  count,
  getPageKey = String,
  initialPage = 0,
  offscreenPageLimit = 0,
  visitedPageLimit = 0,
  onChange,
}: Options) {
  const keys = Array.from({ length: count }, (_, page) => getPageKey(page));
  // Returns the index of the page with this key, 0 if the page was removed, or -1 if there are no pages.
  const getPage = (key: string) => Math.min(Math.max(0, keys.indexOf(key)), count - 1);
  const [selection, setSelection] = useState(() => {
    const key = keys[initialPage] ?? '';
    return { key, page: getPage(key), shifts: 0 };
  });
  const selected = getPage(selection.key);
  if (selection.page !== selected)
    setSelection({ ...selection, page: selected, shifts: selection.shifts + 1 });
  // The page to render. Updated later than `selected`, so that rendering never blocks a swipe.
  const renderedPage = getPage(useDeferredValue(selection.key));

  /** Keys of the visited pages, most recent first. The first key belongs to `renderedPage`. */
  const [visited, setVisited] = useState<readonly string[]>([]);
  const renderedKey = keys[renderedPage];
  if (visitedPageLimit > 0 && renderedKey !== undefined && renderedKey !== visited[0]) {
    const earlier = visited.filter((key) => key !== renderedKey);
    setVisited([renderedKey, ...earlier.slice(0, visitedPageLimit)]);
  }

  // The last selected page. The native view may report a page again after `goTo` has selected it.
  const lastPage = useRef(selected);
  useLayoutEffect(() => {
    lastPage.current = selected;
  }, [selected]);

  return {
    selected,
    /** Pass this page to `renderPage`. It may lag behind `selected`, so that swipes stay smooth. */
    renderedPage,
    /** Increases when the selected page moves to another index. The pager then has to scroll to the new index. */
    shifts: selection.shifts,
    pages: keys.map((key, page) => ({
      key,
      page,
      isRendered: Math.abs(page - renderedPage) <= offscreenPageLimit || visited.includes(key),
    })),
    /** Call this when the pages have settled on `page`. */
    selectPage(page: number) {
      const key = keys[page];
      const previous = lastPage.current;
      if (page === previous || key === undefined) return;
      lastPage.current = page;
      setSelection(({ shifts }) => ({ key, page, shifts }));
      onChange?.(page, previous);
    },
  };
}
