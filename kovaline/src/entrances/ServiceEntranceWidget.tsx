/*
 * Shows the services as a horizontal row of icons and reports each icon when it comes into view.
 * `useUnreportedImpressions` tells which positions are still to be reported, and an icon is only
 * observed while its position is pending. Keys, impressions and clicks all use the position in the
 * list, so they rely on the order in which the services arrive.
 */
import {
  ScrollView,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { Button } from '@/Components/Button';
import { InView } from '@/Components/InView';
import { useSelector } from '../hooks';
import { Images } from '../Images';
import {
  type EntranceEvent,
  EVT_ACTION,
  EVT_CATEGORY,
  getServiceEntranceTrackingPayload,
  type TrackerProps,
} from '../tracking';
import { useUnreportedImpressions } from '../useUnreportedImpressions';
import { Colors, Fonts, Metrics } from '../WidgetTheme';
import { EntranceImage } from './EntranceImage';
import type { HomePageEntranceItem } from './HomePageEntranceItem';
import { getServiceEntrances } from './HomePageEntranceSelectors';

type Props = TrackerProps<EntranceEvent> & {
  onItemPress?: (entrance: HomePageEntranceItem) => void;
  customStyle?: { containerStyle?: StyleProp<ViewStyle>; textStyle?: StyleProp<TextStyle> };
};

/** A row of icons that link to the publisher's services. The row scrolls if there are more than four icons. */
export function ServiceEntranceWidget({
  onItemPress,
  onTrackerEvent,
  customStyle: { containerStyle, textStyle } = {},
}: Props) {
  const entrances = useSelector(getServiceEntrances);
  // This hook must stay above the early return, because React requires the same hooks in each
  // render, even when the list is empty.
  const { isPending, markAsReported } = useUnreportedImpressions(entrances);
  if (entrances.length === 0) return null;

  // Positions count from 0, so the first icon is sent with `item_order` "0".
  const track = (e_a: EntranceEvent['e_a'], entrance: HomePageEntranceItem, position: number) =>
    onTrackerEvent?.({
      e_c: EVT_CATEGORY.SERVICE_ENTRANCE,
      e_a,
      payload: getServiceEntranceTrackingPayload(entrance, position),
    });
  // A short row is exactly as wide as its icons, so the container can centre it. A longer row is
  // limited to the screen and scrolls. With items of 90 on a screen of 375, three icons give 270,
  // while five would need 450 and get 375.
  const width = Math.min(entrances.length * ITEM_WIDTH, Metrics.SCREEN_WIDTH);
  return (
    <View style={[styles.container, containerStyle]}>
      <ScrollView
        horizontal
        scrollsToTop={false}
        showsHorizontalScrollIndicator={false}
        bounces={false}
        style={[styles.row, { width }]}
      >
        {entrances.map((entrance, index) => (
          <InView
            key={index}
            allowClippedStart
            isActive={isPending(index)}
            onChange={(isInView) => {
              // `onChange` also fires when an icon leaves the view, which isn't an impression.
              if (!isInView) return;
              // Once the position is marked, `isActive` becomes false for this icon, so scrolling
              // back to it doesn't report it again.
              markAsReported(index);
              track(EVT_ACTION.REACH_SERVICE, entrance, index);
            }}
            style={styles.item}
          >
            <Button
              label={entrance.title}
              onPress={() => {
                onItemPress?.(entrance);
                track(EVT_ACTION.CLICK_SERVICE, entrance, index);
              }}
              style={styles.entrance}
            >
              <EntranceImage
                uri={entrance.image}
                placeholder={Images.SERVICE_ENTRANCE_PLACEHOLDER}
                style={styles.icon}
              />
              <Text allowFontScaling={false} numberOfLines={1} style={[styles.title, textStyle]}>
                {entrance.title}
              </Text>
            </Button>
          </InView>
        ))}
      </ScrollView>
    </View>
  );
}

const { SERVICE_ENTRANCE_ITEM_MARGIN, SERVICE_ENTRANCE_ITEM_WIDTH } = Metrics;

/**
 * Margins don't collapse in React Native, so each icon takes up its width plus both margins: 80
 * with margins of 5 would take 90. Keep this in line with `styles.item` and `styles.entrance`,
 * otherwise a short row is cut off or gets an empty end.
 */
const ITEM_WIDTH = SERVICE_ENTRANCE_ITEM_WIDTH + 2 * SERVICE_ENTRANCE_ITEM_MARGIN;

/**
 * `flexGrow: 0` on the row overrides the default of `ScrollView`, which would otherwise grow to
 * fill the height of its container.
 */
const styles = StyleSheet.create({
  container: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.ENTRANCE_BACKGROUND,
  },
  row: { flexGrow: 0 },
  item: { marginHorizontal: SERVICE_ENTRANCE_ITEM_MARGIN },
  entrance: {
    width: SERVICE_ENTRANCE_ITEM_WIDTH,
    paddingVertical: Metrics.MEDIUM_DIMEN,
    alignItems: 'center',
  },
  icon: { width: 40, height: 40 },
  title: {
    ...Fonts.commonText,
    marginTop: Metrics.SMALL_DIMEN,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'center',
    color: Colors.ENTRANCE_TITLE,
  },
});
