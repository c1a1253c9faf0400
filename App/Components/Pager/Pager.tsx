import { useEffect, useImperativeHandle, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { type ScrollViewInstance, StyleSheet, type ViewStyle } from 'react-native';
import { ScrollView } from '@/Platform/Display/ScrollView';
import { Metrics } from '@/Themes/Metrics';
import { InertView } from '../InertView';
import { useMouseDrag } from './useMouseDrag';
import { type PagerProps, usePages } from './usePages';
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
  const { selected, renderedPage, shifts, pages, selectPage } = usePages(props);
  const [width, setWidth] = useState<number>(Metrics.screenWidth);
  const pageStyle = useMemo(() => [styles.page, { width }], [width]);
  // Initial offset only: updating `contentOffset` would scroll the pager while the user drags it.
  const [initialOffset] = useState({ x: selected * width, y: 0 });
  /**
   * Roughly the visible page. Unlike `selected`, it also changes while the user swipes past several pages.
   */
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
    // Ignore offsets between two pages, where a touch has stopped the swipe. Also ignore the offset after a
    // width change: it is wrong until the layout effect has corrected it.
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
      // A tap on iOS's status bar has no effect if several scroll views accept it. Only the list on the page should.
      scrollsToTop={false}
      showsHorizontalScrollIndicator={false}
      scrollEnabled={scrollEnabled}
      // Otherwise a tap on a page would only close the keyboard, because the pager receives the tap first.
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
      {getPageSlots(pages, nearestPage).map(({ key, page, isRendered, count }) => (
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
/**
 * Up to this number of pages, each page has its own view. Merged views change the layout while `goTo` scrolls
 * past them, and browsers would stop scrolling.
 */
const MAX_SLOTS = 100;

type PageState = ReturnType<typeof usePages>['pages'][number];

/** Returns the views to render. Adjacent empty pages that are far away share a single view. */
function getPageSlots(pages: readonly PageState[], nearestPage: number) {
  const slots: (PageState & { count: number; isFar: boolean })[] = [];
  for (const page of pages) {
    const isFar =
      pages.length > MAX_SLOTS &&
      !page.isRendered &&
      Math.abs(page.page - nearestPage) > SLOT_DISTANCE;
    const last = slots.at(-1);
    if (isFar && last?.isFar) last.count++;
    else slots.push({ ...page, count: 1, isFar });
  }
  return slots;
}

const styles = StyleSheet.create({
  // Otherwise pages would be as high as their lists, which would render all rows.
  pages: { height: '100%' },
  // Only for browsers. If the pager is locked during a swipe, the browser must not snap to the next page.
  locked: { scrollSnapType: 'none' } as ViewStyle,
  // A fast swipe must not skip pages.
  page: { height: '100%', scrollSnapAlign: 'start', scrollSnapStop: 'always' } as ViewStyle,
});
