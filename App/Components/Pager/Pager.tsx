import { useEffect, useImperativeHandle, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { type ScrollViewInstance, StyleSheet, type ViewStyle } from 'react-native';
import { ScrollView } from '@/Platform/Display/ScrollView';
import { Metrics } from '@/Themes/Metrics';
import { InertView } from '../InertView';
import { useCover } from './useCover';
import { useMouse } from './useMouse';
import { type PagerProps, usePages } from './usePages';
import { useRest } from './useRest';
import { useReturn } from './useReturn';

/**
 * Pages as wide as the screen, side by side:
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
  const { selected, drawn, moves, pages, arrive } = usePages(props);
  const [width, setWidth] = useState<number>(Metrics.screenWidth);
  const pageStyle = useMemo(() => [styles.page, { width }], [width]);
  // Given anew it would move the pages under the reader's finger.
  const [start] = useState({ x: selected * width, y: 0 });
  /** About where the pages stand, also while a hurried finger turns one after another. */
  const [near, setNear] = useState(selected);
  const scroller = useRef<ScrollViewInstance>(null);
  const goTo = (page: number, animated: boolean) =>
    scroller.current?.scrollTo({ x: page * width, animated });

  const {
    isOn: isCovered,
    cover,
    uncover,
  } = useCover(scroller, selected, () => goTo(selected, false));
  useImperativeHandle(ref, () => ({
    goTo(page, { animated = true } = {}) {
      goTo(page, animated);
      if (animated) return;
      arrive(page);
      cover();
    },
  }));

  // biome-ignore lint/correctness/useExhaustiveDependencies: other pages are reached by scrolling
  useLayoutEffect(() => {
    goTo(selected, false);
  }, [width, moves]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: pages that are locked half-way go back
  useEffect(() => {
    goTo(selected, true);
  }, [scrollEnabled]);

  useReturn(scroller, () => goTo(selected, false));
  useMouse(scroller, canDragWithMouse && scrollEnabled !== false);

  const rest = useRest(scroller, ({ x }, measured) => {
    if (isCovered) return;
    const page = Math.round(x / width);
    // A finger stops pages half-way. And after a change of width the old place means another page,
    // until the effect has run.
    if (measured !== width || Math.abs(x - page * width) >= 1) return;
    arrive(page);
    onMove?.(false);
  });

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      directionalLockEnabled
      // A tap on an iPhone's clock leads to the top only where a single view wants it: the list.
      scrollsToTop={false}
      showsHorizontalScrollIndicator={false}
      scrollEnabled={scrollEnabled}
      // As the lists in it. It is asked first: else a tap would only put the keyboard away.
      keyboardShouldPersistTaps="handled"
      style={scrollEnabled === false && styles.locked}
      contentOffset={start}
      contentContainerStyle={styles.pages}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      {...rest}
      onTouchMove={uncover}
      scrollEventThrottle={100}
      onScroll={({ nativeEvent }) => {
        const { x } = nativeEvent.contentOffset;
        const page = Math.round(x / width);
        if (Math.abs(page - near) > REACH / 2) setNear(page);
        onMove?.(Math.abs(x - page * width) >= 1);
      }}
    >
      {placesOf(pages, near).map(({ key, page, isDrawn, count }) => (
        <InertView
          key={key}
          isInert={page !== selected}
          style={count === 1 ? pageStyle : [styles.page, { width: count * width }]}
        >
          {isDrawn && renderPage(page, drawn)}
        </InertView>
      ))}
    </ScrollView>
  );
}

/** So far around the reader each page has a place of its own, for the pages to stop at. */
const REACH = 10;
/** Up to so many all have one: a tap on a far channel rolls over them, and browsers stop where places change. */
const FEW = 100;

type DrawnPage = ReturnType<typeof usePages>['pages'][number];

/** Pages further away are empty: of those that follow each other a single view holds the place. */
function placesOf(pages: readonly DrawnPage[], near: number) {
  const places: (DrawnPage & { count: number; isFar: boolean })[] = [];
  for (const page of pages) {
    const isFar = pages.length > FEW && !page.isDrawn && Math.abs(page.page - near) > REACH;
    const last = places.at(-1);
    if (isFar && last?.isFar) last.count++;
    else places.push({ ...page, count: 1, isFar });
  }
  return places;
}

const styles = StyleSheet.create({
  // Else pages grow as long as their lists, and every row of them is drawn.
  pages: { height: '100%' },
  // Browsers alone know these. A finger that was on its way would still turn the page.
  locked: { scrollSnapType: 'none' } as ViewStyle,
  // A strong swipe must not run past the next page.
  page: { height: '100%', scrollSnapAlign: 'start', scrollSnapStop: 'always' } as ViewStyle,
});
