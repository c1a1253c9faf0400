/*
 * Shows the rankings from the store as swipeable cards and tracks each swipe. The expand state
 * lives in the store and applies to all cards at once: `toggleExpanded` changes it,
 * `getVisibleItems` cuts the rows accordingly, and both `renderRanking` and the height calculation
 * use that same cut, so the swiper's height matches the rows shown. Without rankings nothing is
 * rendered.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getSsoAccountId } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { CardSwiper } from '@/Components/CardSwiper/CardSwiper';
import { isBackwardSwipe } from '@/Components/CardSwiper/isBackwardSwipe';
import { t } from '@/I18n/translator';
import { ItemSeparator } from '@/Lists';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedImage } from '@/Themes/ThemedImage';
import { ThemeImages } from '@/Themes/ThemeImages';
import { getCardHeight, HotSpotRankingCard } from './HotSpotRankingCard';
import { EXPAND_STATUS, HotSpotActions } from './HotSpotRedux';
import type { Ranking } from './Ranking';

/** The number of rows per card until the user expands the cards. */
const COLLAPSED_ROWS = 5;

/** A carousel of today's article rankings, with one card per ranking. */
export function HotSpotCarousel() {
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  // `trackSwipe` reads the account and the bucket only at the moment of a swipe. Selecting them
  // with `useSelector` would render the carousel again whenever they change.
  const { getState } = useStore();
  const rankings = useSelector(({ hotSpot }) => hotSpot.hotSpots);
  const isExpanded = useSelector(({ hotSpot }) => hotSpot.expand === EXPAND_STATUS.EXPANDED);
  // Picks a random first card. The initializer runs only on the first render, so later renders do
  // not jump to another card. With 3 rankings, a random value of 0.5 gives floor(1.5) = 1; with
  // none, the index is 0.
  const [initialIndex] = useState(() => Math.floor(Math.random() * rankings.length));

  const toggleExpanded = useCallback(() => {
    const { EXPANDED, EXPANDABLE } = EXPAND_STATUS;
    dispatch(HotSpotActions.setExpandStatus(isExpanded ? EXPANDABLE : EXPANDED));
  }, [dispatch, isExpanded]);
  // The height below is calculated from this function too, so a change to the number of rows has
  // to be made here and not in the card.
  const getVisibleItems = useCallback(
    ({ items }: Ranking) => (isExpanded ? items : items.slice(0, COLLAPSED_ROWS)),
    [isExpanded],
  );
  const renderRanking = useCallback(
    (ranking: Ranking) => (
      <HotSpotRankingCard
        title={ranking.name}
        data={getVisibleItems(ranking)}
        isExpanded={isExpanded}
        onExpandPress={toggleExpanded}
        indexColor={ranking.colorSchema}
      />
    ),
    [getVisibleItems, isExpanded, toggleExpanded],
  );
  // The last index is passed along with both positions, because a jump between the first and the
  // last card cannot be judged by comparing the positions alone. A ranking without `data` is
  // tracked with the article id -1.
  const trackSwipe = ({ data }: Ranking, position: number, previous: number) => {
    const { auth, app } = getState();
    Tracker.trackEvent(
      EVT_CATEGORY.HOT_SPOT,
      isBackwardSwipe(position, previous, rankings.length - 1)
        ? EVT_ACTION.HOT_SPOT_SWIPE_LEFT
        : EVT_ACTION.HOT_SPOT_SWIPE_RIGHT,
      toGaPiwikData({
        accountId: getSsoAccountId(auth),
        articleId: data?.articleId ?? -1,
        channelName: t('recommend'),
        itemPosition: position,
        appBucketId: app.bucketId,
      }),
    );
  };

  // This return must stay below the hooks, which have to run in the same order on every render. It
  // also protects the next step: `Math.max` without arguments is -Infinity.
  if (rankings.length === 0) return null;
  // All cards get the height of the tallest one. For rankings with 3 and 8 articles, the collapsed
  // cards show 3 and 5 rows, so the height fits 5; expanded, it fits 8.
  const height = Math.max(
    ...rankings.map((ranking) => getCardHeight(getVisibleItems(ranking).length)),
  );
  return (
    <View>
      <View style={style.cards}>
        <CardSwiper
          dataSource={rankings}
          index={initialIndex}
          width={Metrics.screenWidth}
          height={height}
          renderRow={renderRanking}
          onDidChange={trackSwipe}
        />
        <View style={[StyleSheet.absoluteFill, style.arrows]} aria-hidden>
          <ThemedImage source={ThemeImages.hotSpotLeftButton} style={style.arrow} />
          <ThemedImage source={ThemeImages.hotSpotRightButton} style={style.arrow} />
        </View>
      </View>
      <ItemSeparator />
    </View>
  );
}

/**
 * The arrows lie in a layer over the whole swiper. `pointerEvents: 'none'` lets touches through to
 * the cards; without it, the layer would block swipes and taps.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  cards: { paddingVertical: Metrics.smallSpace, backgroundColor: colors.foreground },
  arrows: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'none',
  },
  arrow: { width: 25, height: 90 },
}));
