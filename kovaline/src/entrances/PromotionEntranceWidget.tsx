/*
 * Shows the shuffled promotions in a swiper and reports each one as an impression once. The
 * selector's list becomes a `CarouselState`, which lives outside the component and is changed in
 * place: page changes write `page`, and reports add to `reportedIds`. A carousel that unmounts and
 * mounts again therefore continues on the same page without repeating its reports. A new
 * `contentKey` remounts the swiper, which then starts at the page of the new state.
 */
import { useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { CardSwiper } from '@/Components/CardSwiper/CardSwiper';
import { InView } from '@/Components/InView';
import { useSelector } from '../hooks';
import {
  type EntranceEvent,
  EVT_ACTION,
  EVT_CATEGORY,
  getPromotionEntranceTrackingPayload,
  type TrackerProps,
} from '../tracking';
import { Colors, Metrics } from '../WidgetTheme';
import type { HomePageEntranceItem } from './HomePageEntranceItem';
import { getShufflePromotionEntrances } from './HomePageEntranceSelectors';
import { PromotionEntrancePair } from './PromotionEntrancePair';
import {
  addImpressionsResetListener,
  type CarouselState,
  type EntrancePair,
  restoreOrCreateCarousel,
} from './promotionCarousel';

type Props = TrackerProps<EntranceEvent> & {
  /** Whether the screen that contains this carousel is focused. If false, the carousel doesn't autoplay. */
  isOnScreen: boolean;
  /** Memoize this callback: a new function re-renders all images. */
  onItemPress?: (entrance: HomePageEntranceItem) => void;
  /** Called when the carousel has moved to another page, with the two promotions on that page. */
  onSnapToItem?: (pair: EntrancePair) => void;
  customStyle?: { containerStyle?: StyleProp<ViewStyle>; placeholderStyle?: StyleProp<ViewStyle> };
};

/** A carousel of promotions, with two images per page. It autoplays while it is visible. */
export function PromotionEntranceWidget(props: Props) {
  const entrances = useSelector(getShufflePromotionEntrances);
  // When the last promotion disappears, the carousel unmounts and its `seenState` is lost, so
  // promotions that load afterwards are shown.
  return entrances.length > 0 ? <Carousel {...props} entrances={entrances} /> : null;
}

function Carousel({
  entrances,
  isOnScreen,
  onItemPress,
  onSnapToItem,
  onTrackerEvent,
  customStyle: { containerStyle, placeholderStyle } = {},
}: Props & { entrances: readonly HomePageEntranceItem[] }) {
  // Keep the promotions that the user has seen. Promotions that load later must not replace them.
  const [seenState, setSeenState] = useState<CarouselState>();
  // If only the order of the promotions has changed, `restoreOrCreateCarousel` returns the same
  // object, so a new shuffle doesn't move the pages.
  const carousel = useMemo(
    () => seenState ?? restoreOrCreateCarousel(entrances),
    [seenState, entrances],
  );
  const { pairs, reportedIds } = carousel;
  const [isInView, setIsInView] = useState(false);

  const track = useCallback(
    (e_a: EntranceEvent['e_a'], entrance: HomePageEntranceItem, position: number) =>
      onTrackerEvent?.({
        e_c: EVT_CATEGORY.PROMOTION_ENTRANCE,
        e_a,
        payload: getPromotionEntranceTrackingPayload(entrance, position),
      }),
    [onTrackerEvent],
  );
  // The position counts from 0 in the selector's list, not in the pages. If the list is A, B, C,
  // the pages are AB, CA and BC, and A has position 0 on both of its pages.
  const getPosition = useCallback(
    (entrance: HomePageEntranceItem) => entrances.findIndex(({ id }) => id === entrance.id),
    [entrances],
  );
  const reportImpressions = (pair: EntrancePair) => {
    for (const entrance of pair) {
      // A promotion can be on two pages, or twice on one: a single promotion A gives the page AA.
      // The set lets only its first appearance through.
      if (reportedIds.has(entrance.id)) continue;
      reportedIds.add(entrance.id);
      track(EVT_ACTION.REACH_PROMOTION, entrance, getPosition(entrance));
    }
  };
  const reportCurrentPair = ({ pairs, page }: CarouselState) =>
    reportImpressions(pairs[page] ?? []);
  // As an effect event, this reads the latest props without being a dependency. The effect below
  // runs on mount and for each new carousel object, but not when the app passes another
  // `onTrackerEvent`.
  const reportFirstPair = useEffectEvent(reportCurrentPair);
  useEffect(() => reportFirstPair(carousel), [carousel]);
  // Only report visible promotions. `onVisibilityChange` reports hidden promotions when they become visible.
  const reportAgain = useEffectEvent(() => isInView && isOnScreen && reportCurrentPair(carousel));
  // `resetImpressions` empties `reportedIds` before it calls its listeners, so the current pair
  // counts as unreported here.
  useEffect(() => addImpressionsResetListener(() => reportAgain()), []);

  const onPress = useCallback(
    (entrance: HomePageEntranceItem) => {
      onItemPress?.(entrance);
      track(EVT_ACTION.CLICK_PROMOTION, entrance, getPosition(entrance));
    },
    [onItemPress, track, getPosition],
  );
  const renderPair = useCallback(
    (pair: EntrancePair) => (
      <PromotionEntrancePair
        entrancePair={pair}
        onItemPress={onPress}
        placeholderStyle={placeholderStyle}
      />
    ),
    [onPress, placeholderStyle],
  );
  const onVisibilityChange = (isVisible: boolean) => {
    setIsInView(isVisible);
    if (!isVisible) return;
    setSeenState(carousel);
    // Scrolling away and back reports nothing new, unless `resetImpressions` has emptied the set
    // in between.
    reportCurrentPair(carousel);
  };
  return (
    <InView
      isActive={isOnScreen}
      onChange={onVisibilityChange}
      style={[styles.container, containerStyle]}
    >
      <CardSwiper
        key={carousel.contentKey}
        dataSource={pairs}
        width={SCREEN_WIDTH}
        height={PROMOTION_ENTRANCE_ITEM_HEIGHT + PROMOTION_ENTRANCE_SHADOW_SIZE}
        cardParams={cardParams}
        renderRow={renderPair}
        index={carousel.page}
        loop={pairs.length > 1}
        isAutoplaying={isInView && isOnScreen}
        onDidChange={(pair, page) => {
          // Changes the shared object without a render, because the swiper has already moved. The
          // value is used as `index` in later renders and after a remount.
          carousel.page = page;
          onSnapToItem?.(pair);
          reportImpressions(pair);
        }}
        style={styles.pairs}
      />
    </InView>
  );
}

const {
  MEDIUM_DIMEN,
  PROMOTION_ENTRANCE_ITEM_HEIGHT,
  PROMOTION_ENTRANCE_ITEM_WIDTH,
  PROMOTION_ENTRANCE_SHADOW_SIZE,
  SCREEN_WIDTH,
} = Metrics;

/**
 * A centred card leaves (screen width - card width) / 2 free on each side, and `cardSpace`
 * subtracts that from three gaps. With a screen of 375, a card of 343 and a gap of 10, it would be
 * 30 - 16 = 14.
 */
const cardParams = {
  cardSide: PROMOTION_ENTRANCE_ITEM_WIDTH,
  cardSmallSide: 0.9 * PROMOTION_ENTRANCE_ITEM_HEIGHT,
  cardSpace: 3 * MEDIUM_DIMEN - (SCREEN_WIDTH - PROMOTION_ENTRANCE_ITEM_WIDTH) / 2,
};

/**
 * After the top padding, the height of an image plus one `MEDIUM_DIMEN` is left. The shadow falls
 * into that last strip.
 */
const styles = StyleSheet.create({
  container: { backgroundColor: Colors.ENTRANCE_BACKGROUND },
  pairs: { height: PROMOTION_ENTRANCE_ITEM_HEIGHT + 2 * MEDIUM_DIMEN, paddingTop: MEDIUM_DIMEN },
});
