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
import { PagerHold } from '../Pager/PagerHold';
import { useMouse } from '../Pager/useMouse';
import { useRest } from '../Pager/useRest';
import { testProps } from '../testProps';
import { type CardParams, geometryOf } from './cardGeometry';
import { useCardMotion } from './useCardMotion';
import { useGrasp } from './useGrasp';
import { useTurning } from './useTurning';

type Props<Entry> = {
  /** At least one. */
  dataSource: readonly Entry[];
  /** The size of a page. Cards can be smaller, so that their neighbours' edges show. */
  width: number;
  height: number;
  /** Draws a card. It stays the same function, else each change draws every card again. */
  renderRow: (entry: Entry, at: number) => ReactNode;
  horizontal?: boolean;
  /** The entry that is shown first. */
  index?: number;
  /** After the last card comes the first. */
  loop?: boolean;
  /** The cards that go round turn by themselves, but not while a finger is on them. */
  isAutoplaying?: boolean;
  /** The size of a card and of its neighbours where `cardParams` say nothing. */
  ratio?: number;
  cardParams?: CardParams;
  onPress?: (entry: Entry, at: number) => void;
  /** A swipe begins to head for this entry. */
  onWillChange?: (entry: Entry, at: number) => void;
  /** A swipe has made this entry the current one. */
  onDidChange?: (entry: Entry, at: number, previous: number) => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<CardSwiperHandle>;
};

type CardSwiperHandle = {
  /** The current page. With `loop`, page 0 is a copy of the last entry and the first one has page 1. */
  readonly scrollIndex: number;
  scrollTo(page: number, animated?: boolean): void;
};

const noParams: CardParams = {};

/** In points: the longest shadow that cards side by side may cast below them, where their owner leaves room for it. */
const SHADOW = 8;

/**
 * Cards that are swiped one by one, round and round:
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
  const [axis, side, across] = horizontal
    ? (['x', width, height] as const)
    : (['y', height, width] as const);
  const geometry = geometryOf({ side, across, ratio, cardParams });
  /** The page of the first entry; before it stands a copy of the last one. */
  const first = loop ? 1 : 0;
  const entryOf = (page: number) => (page - first + count) % count;
  /** Where the card itself stands that this page may be a copy of. */
  const originalOf = (page: number) => first + entryOf(page);

  const scroller = useRef<ScrollViewInstance>(null);
  const [start] = useState((first + index) * side);
  const current = useRef(first + index);
  /** The owner knows that the running swipe leads away from the current page. */
  const hasTold = useRef(false);
  /** The page to which the cards turn by themselves. */
  const goal = useRef<number>(undefined);

  useImperativeHandle(ref, () => ({
    get scrollIndex() {
      return current.current;
    },
    scrollTo: (page, animated = true) =>
      scroller.current?.scrollTo({ x: 0, y: 0, [axis]: page * side, animated }),
  }));

  const tell = (page: number, listener: Props<Entry>['onDidChange'], previous = page) => {
    const entry = dataSource[entryOf(page)];
    if (entry !== undefined) listener?.(entry, entryOf(page), entryOf(previous));
  };
  const arrive = (page: number) => {
    const previous = current.current;
    current.current = page;
    if (count > 1) tell(page, onDidChange, previous);
  };
  const motion = useCardMotion(scroller, { axis, start, geometry }, (place) => {
    // The jump from a copy to the card itself is no swipe.
    if (loop) current.current += Math.round((place - current.current) / count) * count;
    // Forwards a card has arrived a little before its page is in place. A quick swipe passes several.
    while (place >= current.current + 0.9) arrive(current.current + 1);
    while ((place - current.current + 1) * side < 1) arrive(current.current - 1);
    const nearest = Math.round(place);
    const isLeaving = nearest !== current.current;
    if (isLeaving && !hasTold.current) tell(nearest, onWillChange);
    hasTold.current = isLeaving;
    // Phones don't say when cards that nobody has touched are at rest.
    if (goal.current !== undefined && Math.abs(place - goal.current) * side < 1) {
      goal.current = undefined;
      leaveCopy(place * side);
    }
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: other pages are reached by swiping
  useLayoutEffect(() => {
    const lastPage = first + count - 1;
    current.current = Math.max(first, Math.min(current.current, lastPage));
    motion.jump(current.current * side);
  }, [count, side, first]);

  /** From a copy at the end to the card itself, which has neighbours on both sides. */
  const leaveCopy = (offset: number) => {
    const page = Math.round(offset / side);
    if (page !== originalOf(page)) motion.jump(offset + (originalOf(page) - page) * side);
  };
  const rest = useRest(scroller, ({ [axis]: offset }) => {
    // Half-way the jump would stop the swipe.
    if (Math.abs(offset - Math.round(offset / side) * side) < 1) leaveCopy(offset);
  });
  // A quick reader swipes on before the cards are at rest.
  const grasp = useGrasp(scroller, ({ [axis]: offset }) => leaveCopy(offset));

  const holdTurning = useTurning(isAutoplaying && loop && count > 1, () => {
    goal.current = originalOf(current.current) + 1;
    scroller.current?.scrollTo({ x: 0, y: 0, [axis]: goal.current * side, animated: true });
  });
  const holdPages = useContext(PagerHold);
  const hold = (isHeld: boolean) => {
    goal.current = undefined;
    holdTurning(isHeld);
    holdPages(isHeld);
  };
  useMouse(scroller, horizontal, (isHeld, offset) => {
    hold(isHeld);
    if (isHeld) leaveCopy(offset);
  });

  // A swipe draws no card anew, nor does a new handler.
  const cards = useMemo(() => dataSource.map(renderRow), [dataSource, renderRow]);
  // The one that the reader sees comes first, the others when there is time.
  const areAllThere = useDeferredValue(true, false);
  const pages = Array.from({ length: count + 2 * first }, (_, page) => page);
  return (
    <View
      style={[styles.container, style]}
      onTouchStart={() => hold(true)}
      onTouchEnd={() => hold(false)}
      onTouchCancel={() => hold(false)}
    >
      {/* Android goes to the first place again whenever the scroll view changes: their size is this one's. */}
      <View
        style={[
          { width, height },
          horizontal && { height: height + SHADOW, marginBottom: -SHADOW },
        ]}
      >
        <Animated.ScrollView
          ref={scroller}
          horizontal={horizontal}
          pagingEnabled
          directionalLockEnabled
          nestedScrollEnabled
          scrollsToTop={false}
          // As the list around them.
          keyboardShouldPersistTaps="handled"
          showsHorizontalScrollIndicator={false}
          showsVerticalScrollIndicator={false}
          style={styles.pages}
          contentOffset={{ x: 0, y: 0, [axis]: start }}
          scrollEventThrottle={16}
          {...testProps('cards')}
          onScroll={motion.onScroll}
          {...rest}
          {...grasp}
        >
          {pages.map((page) => {
            const at = entryOf(page);
            const entry = dataSource[at];
            const card = (areAllThere || page === first + index) && cards[at];
            const { style: moving, ...view } = motion.propsOf(page);
            return (
              // A screen reader finds each card once.
              <InertView
                key={page}
                isInert={page !== originalOf(page)}
                style={[styles.page, { width, height }]}
              >
                <Animated.View
                  {...view}
                  style={[
                    { width, height, [horizontal ? 'width' : 'height']: geometry.cardSide },
                    moving,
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
  // Browsers alone know these. At its ends a swipe must not go over to the pages of the screen. Firefox also turns
  // those when a mouse that draws the cards marks their texts.
  pages: { overscrollBehaviorX: 'contain', userSelect: 'none' } as ViewStyle,
  page: { alignItems: 'center', justifyContent: 'center', scrollSnapStop: 'always' } as ViewStyle,
  card: { flex: 1 },
});
