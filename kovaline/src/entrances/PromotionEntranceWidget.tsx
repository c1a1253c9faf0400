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
import { type EntrancePair, onNewVisit, type Tour, tourOf } from './promotionTour';

type Props = TrackerProps<EntranceEvent> & {
  /** The reader sees the screen that it stands on. */
  isOnScreen: boolean;
  /** Stays the same function, else each change draws every picture again. */
  onItemPress?: (entrance: HomePageEntranceItem) => void;
  /** This pair has become the current one. */
  onSnapToItem?: (pair: EntrancePair) => void;
  customStyle?: { containerStyle?: StyleProp<ViewStyle>; placeholderStyle?: StyleProp<ViewStyle> };
};

/** What the publisher offers today: pictures in pairs, which turn by themselves while somebody sees them. */
export function PromotionEntranceWidget(props: Props) {
  const entrances = useSelector(getShufflePromotionEntrances);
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
  // Others that come later must not change the page under the reader's eyes. Until he has looked, they may.
  const [seenTour, setSeenTour] = useState<Tour>();
  const tour = useMemo(() => seenTour ?? tourOf(entrances), [seenTour, entrances]);
  const { pairs, reached } = tour;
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
  const positionOf = useCallback(
    (entrance: HomePageEntranceItem) => entrances.findIndex(({ id }) => id === entrance.id),
    [entrances],
  );
  const reach = (pair: EntrancePair) => {
    for (const entrance of pair) {
      if (reached.has(entrance.id)) continue;
      reached.add(entrance.id);
      track(EVT_ACTION.REACH_PROMOTION, entrance, positionOf(entrance));
    }
  };
  const reachCurrent = ({ pairs, page }: Tour) => reach(pairs[page] ?? []);
  const reachFirst = useEffectEvent(reachCurrent);
  useEffect(() => reachFirst(tour), [tour]);
  // Who is not at it when his visit begins reaches it when he comes there.
  const reachAgain = useEffectEvent(() => isInView && isOnScreen && reachCurrent(tour));
  useEffect(() => onNewVisit(() => reachAgain()), []);

  const press = useCallback(
    (entrance: HomePageEntranceItem) => {
      onItemPress?.(entrance);
      track(EVT_ACTION.CLICK_PROMOTION, entrance, positionOf(entrance));
    },
    [onItemPress, track, positionOf],
  );
  const renderPair = useCallback(
    (pair: EntrancePair) => (
      <PromotionEntrancePair
        entrancePair={pair}
        onItemPress={press}
        placeholderStyle={placeholderStyle}
      />
    ),
    [press, placeholderStyle],
  );
  const look = (isSeen: boolean) => {
    setIsInView(isSeen);
    if (!isSeen) return;
    setSeenTour(tour);
    reachCurrent(tour);
  };
  return (
    <InView isActive={isOnScreen} onChange={look} style={[styles.container, containerStyle]}>
      <CardSwiper
        key={tour.offers}
        dataSource={pairs}
        width={SCREEN_WIDTH}
        height={PROMOTION_ENTRANCE_ITEM_HEIGHT + PROMOTION_ENTRANCE_SHADOW_SIZE}
        cardParams={cardParams}
        renderRow={renderPair}
        index={tour.page}
        loop={pairs.length > 1}
        isAutoplaying={isInView && isOnScreen}
        onDidChange={(pair, page) => {
          tour.page = page;
          onSnapToItem?.(pair);
          reach(pair);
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

const cardParams = {
  cardSide: PROMOTION_ENTRANCE_ITEM_WIDTH,
  cardSmallSide: 0.9 * PROMOTION_ENTRANCE_ITEM_HEIGHT,
  cardSpace: 3 * MEDIUM_DIMEN - (SCREEN_WIDTH - PROMOTION_ENTRANCE_ITEM_WIDTH) / 2,
};

const styles = StyleSheet.create({
  container: { backgroundColor: Colors.ENTRANCE_BACKGROUND },
  pairs: { height: PROMOTION_ENTRANCE_ITEM_HEIGHT + 2 * MEDIUM_DIMEN, paddingTop: MEDIUM_DIMEN },
});
