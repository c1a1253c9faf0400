/*
 * Splits related episodes over two independent columns and wraps each card in an
 * ImpressionTracker. Impressions and presses go to the callbacks of the owner. Both columns walk
 * the whole list and keep the items whose index has their parity, so five items give 0, 2, 4 on
 * the left and 1, 3 on the right.
 */
import { StyleSheet, View } from 'react-native';
import { ImpressionTracker } from './ImpressionTracker';
import { OttSmallVideoCard } from './OttSmallVideoCard';
import type { RelatedEpisodesProps } from './relatedEpisodesProps';

/**
 * `color` is shared by all cards, as it belongs to the programme and not to an item.
 */
type Props = RelatedEpisodesProps & { color: string };

/** Shows cards in two columns. Each column has its own layout, as the heights of the cards differ. */
export const OttTwoColumnCardList = ({ items, color, onImpression, onPress }: Props) => (
  <View style={styles.columns}>
    {[0, 1].map((column) => (
      <View key={column} style={styles.column}>
        {items.map(
          (item, at) =>
            at % 2 === column && (
              <ImpressionTracker key={`card ${String(at)}`} item={item} onImpression={onImpression}>
                <OttSmallVideoCard
                  cover={item.cover}
                  title={item.title}
                  color={color}
                  onPress={(target) => onPress(item, `SmallImage_${target}`)}
                />
              </ImpressionTracker>
            ),
        )}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: 16, paddingHorizontal: 16, paddingVertical: 8 },
  column: { flex: 1, gap: 16 },
});
