import {
  type ReactNode,
  type Ref,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import {
  Animated,
  Pressable,
  type ScrollEvent,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { nativeDriver } from '@/Platform/nativeDriver';
import { Page } from '../Pager/Page';
import { useRest } from '../Pager/useRest';
import { type CardParams, geometryOf } from './cardGeometry';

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

export type CardSwiperHandle = {
  /** The current page. With `loop`, page 0 is a copy of the last entry and the first one has page 1. */
  readonly scrollIndex: number;
  scrollTo(page: number, animated?: boolean): void;
};

const noParams: CardParams = {};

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
  const { cardSide, cardScale, cardTranslate } = geometryOf({ side, across, ratio, cardParams });
  /** The page of the first entry; before it stands a copy of the last one. */
  const first = loop ? 1 : 0;
  const entryOf = (page: number) => (page - first + count) % count;

  const scroller = useRef<ScrollViewInstance>(null);
  const [start] = useState((first + index) * side);
  const [offset] = useState(() => new Animated.Value(start));
  const current = useRef(first + index);
  const heading = useRef<number>(undefined);

  const scrollTo = (page: number, animated: boolean) =>
    scroller.current?.scrollTo({ x: 0, y: 0, [axis]: page * side, animated });
  /** Brings another page before the reader without a swipe. */
  const jump = (page: number) => {
    current.current = page;
    heading.current = undefined;
    scrollTo(page, false);
  };
  useImperativeHandle(ref, () => ({
    get scrollIndex() {
      return current.current;
    },
    scrollTo: (page, animated = true) => scrollTo(page, animated),
  }));

  // biome-ignore lint/correctness/useExhaustiveDependencies: other pages are reached by swiping
  useLayoutEffect(() => {
    jump(first + Math.min(Math.max(current.current - first, 0), count - 1));
  }, [count, side, first]);

  const tell = (page: number, listener: Props<Entry>['onDidChange'], previous = page) => {
    const entry = dataSource[entryOf(page)];
    if (entry !== undefined) listener?.(entry, entryOf(page), entryOf(previous));
  };
  const follow = ({ nativeEvent }: ScrollEvent) => {
    const place = nativeEvent.contentOffset[axis] / side;
    const nearest = Math.round(place);
    const ahead = nearest - place;
    if (ahead <= 0.1 && ahead * side > -1) {
      const previous = current.current;
      current.current = nearest;
      heading.current = undefined;
      if (entryOf(nearest) !== entryOf(previous)) tell(nearest, onDidChange, previous);
    } else if (heading.current === undefined && nearest !== current.current) {
      heading.current = nearest;
      tell(nearest, onWillChange);
    }
  };
  // Earlier the jump from a copy to the card itself would stop the swipe half-way.
  const rest = useRest(scroller, (place) => {
    const page = Math.round(place[axis] / side);
    if (Math.abs(place[axis] - page * side) < 1 && page !== first + entryOf(page)) {
      jump(first + entryOf(page));
    }
  });

  // A swipe draws no card anew, nor does a new handler.
  const cards = useMemo(() => dataSource.map(renderRow), [dataSource, renderRow]);
  const pages = Array.from({ length: count + 2 * first }, (_, page) => page);
  return (
    <View style={[styles.container, style]}>
      <Animated.ScrollView
        ref={scroller}
        horizontal={horizontal}
        pagingEnabled
        directionalLockEnabled
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        showsVerticalScrollIndicator={false}
        style={[styles.pages, { width, height }]}
        contentOffset={{ x: 0, y: 0, [axis]: start }}
        scrollEventThrottle={16}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { [axis]: offset } } }], {
          ...nativeDriver,
          listener: follow,
        })}
        {...rest}
      >
        {pages.map((page) => {
          const entry = dataSource[entryOf(page)];
          const scale = offset.interpolate({
            inputRange: [page - 1, page, page + 1].map((at) => at * side),
            outputRange: [cardScale, 1, cardScale],
            extrapolate: 'clamp',
          });
          const translate = offset.interpolate({
            inputRange: [(page - 1) * side, page * side],
            outputRange: [-cardTranslate, 0],
          });
          return (
            // A screen reader finds each card once.
            <Page
              key={page}
              isHidden={page !== first + entryOf(page)}
              style={[styles.page, { width, height }]}
            >
              <Animated.View
                style={
                  horizontal
                    ? {
                        width: cardSide,
                        height,
                        transform: [{ translateX: translate }, { scaleY: scale }],
                      }
                    : {
                        width,
                        height: cardSide,
                        transform: [{ translateY: translate }, { scaleX: scale }],
                      }
                }
              >
                {onPress && entry !== undefined ? (
                  <Pressable style={styles.card} onPress={() => onPress(entry, entryOf(page))}>
                    {cards[entryOf(page)]}
                  </Pressable>
                ) : (
                  cards[entryOf(page)]
                )}
              </Animated.View>
            </Page>
          );
        })}
      </Animated.ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { overflow: 'hidden' },
  // Browsers alone know these two. At its ends a swipe must not go over to the pages of the screen.
  pages: { flexGrow: 0, overscrollBehavior: 'contain' } as ViewStyle,
  page: { alignItems: 'center', justifyContent: 'center', scrollSnapStop: 'always' } as ViewStyle,
  card: { flex: 1 },
});
