import { useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { Colors } from '@/Themes/Colors';

type Props<Item> = {
  items: readonly Item[];
  value: Item;
  onChange: (item: Item) => void;
  /** After the last item comes the first. */
  isCyclic?: boolean;
};

const HEIGHT = 150;
/** How often a cyclic wheel can turn before it ends after all; it begins in the middle. */
const TURNS = 21;

/** Items on a wheel, of which the one between the lines is chosen. */
export function Wheel<Item extends string | number>({
  items,
  value,
  onChange,
  isCyclic = false,
}: Props<Item>) {
  const scroller = useRef<ScrollViewInstance>(null);
  const turns = isCyclic ? TURNS : 1;
  const row = HEIGHT / (isCyclic ? 3 : 2);
  const edge = (HEIGHT - row) / 2;
  const place = () =>
    scroller.current?.scrollTo({
      y: (Math.floor(turns / 2) * items.length + items.indexOf(value)) * row,
      animated: false,
    });
  return (
    <View style={styles.wheel}>
      <View style={[styles.lines, { top: edge, height: row }]} />
      <ScrollView
        ref={scroller}
        // Phones stop at each item by the interval, browsers by the pages.
        snapToInterval={row}
        pagingEnabled
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        contentContainerStyle={{ paddingVertical: edge }}
        onContentSizeChange={place}
        onScroll={({ nativeEvent }) => {
          const item = items[Math.round(nativeEvent.contentOffset.y / row) % items.length];
          if (item !== undefined && item !== value) onChange(item);
        }}
      >
        {Array.from({ length: turns }, () => items)
          .flat()
          .map((item, at) => (
            <Text
              // biome-ignore lint/suspicious/noArrayIndexKey: an item comes again with each turn
              key={at}
              allowFontScaling={false}
              style={[styles.item, { height: row, lineHeight: row }]}
            >
              {String(item).toUpperCase()}
            </Text>
          ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  wheel: { width: 115, height: HEIGHT },
  lines: {
    position: 'absolute',
    left: 0,
    right: 0,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.grey600,
  },
  item: { fontSize: 50, textAlign: 'center', color: Colors.black_1 },
});
