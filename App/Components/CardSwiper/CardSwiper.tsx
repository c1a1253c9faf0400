import {
  type ReactNode,
  type Ref,
  useContext,
  useDeferredValue,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import {
  Animated,
  Pressable,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { InertView } from '../InertView';
import { PagerLockContext } from '../Pager/PagerLockContext';
import { useMouseDrag } from '../Pager/useMouseDrag';
import { useScrollEnd } from '../Pager/useScrollEnd';
import { testProps } from '../testProps';
import { type CardParams, getCardGeometry } from './cardGeometry';
import { useAutoplay } from './useAutoplay';
import { useCardAnimation } from './useCardAnimation';
import { useDragStart } from './useDragStart';

type Props<Entry> = {
  /** Must not be empty. */
  dataSource: readonly Entry[];
  /** The size of a page. Each page contains one card, which can be smaller than the page. */
  width: number;
  height: number;
  /** Renders a card. Memoize this function, otherwise all cards re-render each time. */
  renderRow: (entry: Entry, index: number) => ReactNode;
  horizontal?: boolean;
  /** Index of the initial entry. */
  index?: number;
  /** If true, the first card follows the last one. */
  loop?: boolean;
  /** Shows the next card every few seconds. Pauses while the user touches the cards. Requires `loop`. */
  isAutoplaying?: boolean;
  /** The size of the cards relative to the page. `cardParams` overrides it. */
  ratio?: number;
  cardParams?: CardParams;
  onPress?: (entry: Entry, index: number) => void;
  /** Called when a swipe is halfway to another entry. */
  onWillChange?: (entry: Entry, index: number) => void;
  /** Called when a swipe has reached another entry. */
  onDidChange?: (entry: Entry, index: number, previous: number) => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<CardSwiperHandle>;
};

type CardSwiperHandle = {
  /** Index of the current page. With `loop`, the first entry is on page 1: page 0 is a copy of the last entry. */
  readonly scrollIndex: number;
  scrollTo(page: number, animated?: boolean): void;
};

const noParams: CardParams = {};

/** In points. Extra space below horizontal cards, so that their shadow isn't clipped. */
const SHADOW = 8;

/**
 * Cards that the user swipes one by one:
 *
 *   <CardSwiper dataSource={rankings} width={390} height={300} renderRow={renderRanking} />
 */
export function CardSwiper<Entry>({
  dataSource,
  width,
  height,
  renderRow,
  horizontal = true,
  index = 0,
  loop = true,
  isAutoplaying = false,
  ratio = 1,
  cardParams = noParams,
  onPress,
  onWillChange,
  onDidChange,
  style,
  ref,
}: Props<Entry>) {
  const count = dataSource.length;
  const [axis, pageSize, crossSize] = horizontal
    ? (['x', width, height] as const)
    : (['y', height, width] as const);
  const geometry = getCardGeometry({ pageSize, crossSize, ratio, cardParams });
  /** Index of the page with the first card. With `loop`, page 0 shows a copy of the last card. */
  const firstPage = loop ? 1 : 0;
  const getEntryIndex = (page: number) => (page - firstPage + count) % count;
  /** If `page` shows the copy of a card, returns the page of the original card. Otherwise returns `page`. */
  const getOriginalPage = (page: number) => firstPage + getEntryIndex(page);

  const scrollView = useRef<ScrollViewInstance>(null);
  const [initialOffset] = useState((firstPage + index) * pageSize);
  const currentPage = useRef(firstPage + index);
  /** Whether `onWillChange` was called for the current swipe. */
  const hasReportedChange = useRef(false);
  /** The page to which autoplay is scrolling. */
  const autoplayTarget = useRef<number>(undefined);

  useImperativeHandle(ref, () => ({
    get scrollIndex() {
      return currentPage.current;
    },
    scrollTo: (page, animated = true) =>
      scrollView.current?.scrollTo({ x: 0, y: 0, [axis]: page * pageSize, animated }),
  }));

  const report = (page: number, listener: Props<Entry>['onDidChange'], previous = page) => {
    const entry = dataSource[getEntryIndex(page)];
    if (entry !== undefined) listener?.(entry, getEntryIndex(page), getEntryIndex(previous));
  };
  const setCurrentPage = (page: number) => {
    const previous = currentPage.current;
    currentPage.current = page;
    if (count > 1) report(page, onDidChange, previous);
  };
  const animation = useCardAnimation(scrollView, { axis, initialOffset, geometry }, (position) => {
    // Don't call `onDidChange` after a jump from a copy to the original card, because both show the same entry.
    if (loop) currentPage.current += Math.round((position - currentPage.current) / count) * count;
    // Report each card that the swipe has reached. A forward swipe counts after 90 % of the distance.
    while (position >= currentPage.current + 0.9) setCurrentPage(currentPage.current + 1);
    while ((position - currentPage.current + 1) * pageSize < 1)
      setCurrentPage(currentPage.current - 1);
    const nearest = Math.round(position);
    const isLeaving = nearest !== currentPage.current;
    if (isLeaving && !hasReportedChange.current) report(nearest, onWillChange);
    hasReportedChange.current = isLeaving;
    // Check here whether autoplay has reached the next card, because `useScrollEnd` doesn't detect that on phones.
    if (
      autoplayTarget.current !== undefined &&
      Math.abs(position - autoplayTarget.current) * pageSize < 1
    ) {
      autoplayTarget.current = undefined;
      jumpToOriginal(position * pageSize);
    }
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: swipes change the current page without this effect
  useLayoutEffect(() => {
    const lastPage = firstPage + count - 1;
    currentPage.current = Math.max(firstPage, Math.min(currentPage.current, lastPage));
    animation.jumpTo(currentPage.current * pageSize);
  }, [count, pageSize, firstPage]);

  /** If the copy of a card is visible, jumps to the original card, because the user can't swipe beyond the copy. */
  const jumpToOriginal = (offset: number) => {
    const page = Math.round(offset / pageSize);
    if (page !== getOriginalPage(page))
      animation.jumpTo(offset + (getOriginalPage(page) - page) * pageSize);
  };
  const scrollEndProps = useScrollEnd(scrollView, ({ [axis]: offset }) => {
    // Don't jump during a swipe, because the jump would stop the swipe between two pages.
    if (Math.abs(offset - Math.round(offset / pageSize) * pageSize) < 1) jumpToOriginal(offset);
  });
  // Also jump when a drag starts, because the user can swipe again before `useScrollEnd` reports the last swipe.
  const dragStartProps = useDragStart(scrollView, ({ [axis]: offset }) => jumpToOriginal(offset));

  const setAutoplayPaused = useAutoplay(isAutoplaying && loop && count > 1, () => {
    autoplayTarget.current = getOriginalPage(currentPage.current) + 1;
    scrollView.current?.scrollTo({
      x: 0,
      y: 0,
      [axis]: autoplayTarget.current * pageSize,
      animated: true,
    });
  });
  const setPagerLocked = useContext(PagerLockContext);
  const setTouched = (isTouched: boolean) => {
    autoplayTarget.current = undefined;
    setAutoplayPaused(isTouched);
    setPagerLocked(isTouched);
  };
  useMouseDrag(scrollView, horizontal, (isTouched, offset) => {
    setTouched(isTouched);
    if (isTouched) jumpToOriginal(offset);
  });

  // Memoized, so that swipes and new callbacks don't re-render the cards.
  const cards = useMemo(() => dataSource.map(renderRow), [dataSource, renderRow]);
  // Render the initial card first. The other cards follow in a deferred update.
  const areAllRendered = useDeferredValue(true, false);
  // With `loop`, a copy of the last card comes first, and a copy of the first card comes last.
  const pages = Array.from({ length: count + 2 * firstPage }, (_, page) => page);
  return (
    <View
      style={[styles.container, style]}
      onTouchStart={() => setTouched(true)}
      onTouchEnd={() => setTouched(false)}
      onTouchCancel={() => setTouched(false)}
    >
      {/* Sets the size here, because Android scrolls back to the start if a scroll view's style changes. */}
      <View
        style={[
          { width, height },
          horizontal && { height: height + SHADOW, marginBottom: -SHADOW },
        ]}
      >
        <Animated.ScrollView
          ref={scrollView}
          horizontal={horizontal}
          pagingEnabled
          directionalLockEnabled
          nestedScrollEnabled
          scrollsToTop={false}
          // Lets the user press a card while the keyboard is open.
          keyboardShouldPersistTaps="handled"
          showsHorizontalScrollIndicator={false}
          showsVerticalScrollIndicator={false}
          style={styles.pages}
          contentOffset={{ x: 0, y: 0, [axis]: initialOffset }}
          scrollEventThrottle={16}
          {...testProps('cards')}
          onScroll={animation.onScroll}
          {...scrollEndProps}
          {...dragStartProps}
        >
          {pages.map((page) => {
            const at = getEntryIndex(page);
            const entry = dataSource[at];
            const card = (areAllRendered || page === firstPage + index) && cards[at];
            const { style: animatedStyle, ...view } = animation.getCardProps(page);
            return (
              // Hide the copies of the first and last card, otherwise screen readers would read these cards twice.
              <InertView
                key={page}
                isInert={page !== getOriginalPage(page)}
                style={[styles.page, { width, height }]}
              >
                <Animated.View
                  {...view}
                  style={[
                    { width, height, [horizontal ? 'width' : 'height']: geometry.cardSide },
                    animatedStyle,
                  ]}
                >
                  {onPress && entry !== undefined ? (
                    <Pressable style={styles.card} onPress={() => onPress(entry, at)}>
                      {card}
                    </Pressable>
                  ) : (
                    card
                  )}
                </Animated.View>
              </InertView>
            );
          })}
        </Animated.ScrollView>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { overflow: 'hidden' },
  // Only for browsers. Swiping past the last card or selecting text must not scroll the surrounding pager.
  pages: { overscrollBehaviorX: 'contain', userSelect: 'none' } as ViewStyle,
  page: { alignItems: 'center', justifyContent: 'center', scrollSnapStop: 'always' } as ViewStyle,
  card: { flex: 1 },
});
