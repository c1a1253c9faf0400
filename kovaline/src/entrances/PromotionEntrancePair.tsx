/*
 * Draws a row of promotion images, each inside a button that passes its own entrance to
 * `onItemPress`. It keeps no state: the carousel decides which promotions form a page, and reports
 * the taps.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Button } from '@/Components/Button';
import { Images } from '../Images';
import { Colors, Metrics } from '../WidgetTheme';
import { EntranceImage } from './EntranceImage';
import type { HomePageEntranceItem } from './HomePageEntranceItem';
import type { EntrancePair } from './promotionCarousel';

type Props = {
  entrancePair: EntrancePair;
  onItemPress: (entrance: HomePageEntranceItem) => void;
  /**
   * Goes to the button around each image, not to the image. It comes after `styles.entrance`, so
   * it can override the size, radius or background.
   */
  placeholderStyle?: StyleProp<ViewStyle>;
};

/** One page of the promotion carousel. */
export const PromotionEntrancePair = ({ entrancePair, onItemPress, placeholderStyle }: Props) => (
  <View style={styles.pair}>
    {entrancePair.map((entrance, index) => (
      <Button
        // Don't use the ID as the key, because both images may show the same promotion.
        key={index ? 'right' : 'left'}
        label={entrance.title}
        onPress={() => onItemPress(entrance)}
        style={[styles.entrance, placeholderStyle]}
      >
        <EntranceImage
          uri={entrance.image}
          placeholder={Images.PROMOTION_ENTRANCE_PLACEHOLDER}
          style={styles.image}
        />
      </Button>
    ))}
  </View>
);

/**
 * The image fills its button and repeats the button's radius, so their corners match. The shadow
 * falls outside the button's bounds, so the parent has to leave room for it below the row.
 */
const styles = StyleSheet.create({
  pair: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Metrics.MEDIUM_DIMEN,
    width: Metrics.PROMOTION_ENTRANCE_ITEM_WIDTH,
    height: Metrics.PROMOTION_ENTRANCE_ITEM_HEIGHT,
  },
  entrance: {
    width: Metrics.PROMOTION_ENTRANCE_IMAGE_WIDTH,
    height: Metrics.PROMOTION_ENTRANCE_ITEM_HEIGHT,
    borderRadius: Metrics.PROMOTION_ENTRANCE_IMAGE_RADIUS,
    backgroundColor: Colors.ENTRANCE_BACKGROUND,
    boxShadow: '2px 2px 3.5px rgba(0, 0, 0, 0.25)',
  },
  image: {
    width: '100%',
    height: '100%',
    borderRadius: Metrics.PROMOTION_ENTRANCE_IMAGE_RADIUS,
  },
});
