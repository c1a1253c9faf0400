import { useEffect, useImperativeHandle, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { type ScrollViewInstance, StyleSheet, type ViewStyle } from 'react-native';
import { ScrollView } from '@/Platform/Display/ScrollView';
import { Metrics } from '@/Themes/Metrics';
import { InertView } from '../InertView';
import { useMouseDrag } from './useMouseDrag';
import { type PagerProps, usePagerState } from './usePagerState';
import { useRestoreScroll } from './useRestoreScroll';
import { useScrollEnd } from './useScrollEnd';
import { useStickyPage } from './useStickyPage';

/**
 * Swipeable pages that are as wide as the screen:
 *
 *   <Pager ref={pager} count={channels.length} renderPage={renderChannel} onChange={showChannel} />
 *   pager.current?.goTo(3, { animated: false });
 */
export function Pager({
  renderPage,
  scrollEnabled,
  canDragWithMouse = false,
  onMove,
  ref,
  ...props
}: PagerProps) {
  const { selected, renderedPage, shifts, pages, selectPage } = usePagerState(props);
  const [width, setWidth] = useState<number>(Metrics.screenWidth);
  const pageStyle = useMemo(() => [styles.page, { width }], [width]);
  // Initial offset only: updating `contentOffset` would scroll the pager while the user drags it.
  const [initialOffset] = useState({ x: selected * width, y: 0 });
  /** Approximate index of the visible page. Updated during a swipe, while `selected` only changes at the end. */
  const [nearestPage, setNearestPage] = useState(selected);
  const scrollView = useRef<ScrollViewInstance>(null);
  const goTo = (page: number, animated: boolean) =>
    scrollView.current?.scrollTo({ x: page * width, animated });

  const { isSticky, stickPage, releasePage } = useStickyPage(scrollView, selected, () =>
    goTo(selected, false),
  );
  useImperativeHandle(ref, () => ({
    goTo(page, { animated = true } = {}) {
      goTo(page, animated);
      if (animated) return;
      selectPage(page);
      stickPage();
    },
  }));

  // biome-ignore lint/correctness/useExhaustiveDependencies: swipes select other pages without this effect
  useLayoutEffect(() => {
    goTo(selected, false);
  }, [width, shifts]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only locking and unlocking must finish a started swipe
  useEffect(() => {
    goTo(selected, true);
  }, [scrollEnabled]);

  useRestoreScroll(scrollView, () => goTo(selected, false));
  useMouseDrag(scrollView, canDragWithMouse && scrollEnabled !== false);

  const scrollEndProps = useScrollEnd(scrollView, ({ x }, measuredWidth) => {
    if (isSticky) return;
    const page = Math.round(x / width);
    // Ignore this event if the pager's width has just changed, or if a touch has stopped the swipe between two pages.
    if (measuredWidth !== width || Math.abs(x - page * width) >= 1) return;
    selectPage(page);
    onMove?.(false);
  });

  return (
    <ScrollView
      ref={scrollView}
      horizontal
      pagingEnabled
      directionalLockEnabled
      // Leave taps on the status bar to the list on the page. iOS ignores taps that several scroll views accept.
      scrollsToTop={false}
      showsHorizontalScrollIndicator={false}
      scrollEnabled={scrollEnabled}
      // Lets the user press buttons while the keyboard is open.
      keyboardShouldPersistTaps="handled"
      style={scrollEnabled === false && styles.locked}
      contentOffset={initialOffset}
      contentContainerStyle={styles.pages}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      {...scrollEndProps}
      onTouchMove={releasePage}
      scrollEventThrottle={100}
      onScroll={({ nativeEvent }) => {
        const { x } = nativeEvent.contentOffset;
        const page = Math.round(x / width);
        if (Math.abs(page - nearestPage) > SLOT_DISTANCE / 2) setNearestPage(page);
        onMove?.(Math.abs(x - page * width) >= 1);
      }}
    >
      {mergeDistantEmptyPages(pages, nearestPage).map(({ key, page, isRendered, count }) => (
        <InertView
          key={key}
          isInert={page !== selected}
          style={count === 1 ? pageStyle : [styles.page, { width: count * width }]}
        >
          {isRendered && renderPage(page, renderedPage)}
        </InertView>
      ))}
    </ScrollView>
  );
}

/** Pages within this distance of the visible page have their own views, so that the pager can snap to them. */
const SLOT_DISTANCE = 10;
/** Up to this number of pages, each page has its own view, because shared views can interrupt `goTo` in browsers. */
const MAX_SLOTS = 100;

type PageState = ReturnType<typeof usePagerState>['pages'][number];

/** Returns the views to render. Adjacent empty pages that are far away share a single view. */
function mergeDistantEmptyPages(pages: readonly PageState[], visiblePage: number) {
  const slots: (PageState & { count: number; isFar: boolean })[] = [];
  for (const page of pages) {
    const isFar =
      pages.length > MAX_SLOTS &&
      !page.isRendered &&
      Math.abs(page.page - visiblePage) > SLOT_DISTANCE;
    const last = slots.at(-1);
    if (isFar && last?.isFar) last.count++;
    else slots.push({ ...page, count: 1, isFar });
  }
  return slots;
}

const styles = StyleSheet.create({
  // Limits the pages to the pager's height. Otherwise a list on a page would grow until all of its rows are rendered.
  pages: { height: '100%' },
  // Disables snapping in browsers. Otherwise a pager that is locked during a swipe would snap to the next page.
  locked: { scrollSnapType: 'none' } as ViewStyle,
  // A fast swipe must not skip pages.
  page: { height: '100%', scrollSnapAlign: 'start', scrollSnapStop: 'always' } as ViewStyle,
});
