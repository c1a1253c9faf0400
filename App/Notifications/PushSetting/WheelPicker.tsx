import { useRef } from 'react';
import { type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { ScrollView } from '@/Platform/Display/ScrollView';
import { Colors } from '@/Themes/Colors';

type Props<Item> = {
  items: readonly Item[];
  value: Item;
  onChange: (item: Item) => void;
  /** After the last item comes the first. */
  isCyclic?: boolean;
};

const ROW_HEIGHT = 50;
/** How often a cyclic wheel can turn before it ends after all; it begins in the middle. */
const REPETITIONS = 21;

/** Items on a wheel, of which the one between the lines is chosen. */
export function WheelPicker<Item extends string | number>({
  items,
  value,
  onChange,
  isCyclic = false,
}: Props<Item>) {
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  // The chosen one is the second of three rows in sight.
  const rows = isCyclic
    ? Array.from({ length: REPETITIONS }, () => items).flat()
    : [null, ...items, null];
  const firstItemOffset = isCyclic ? Math.floor(REPETITIONS / 2) * items.length - 1 : 0;
  const scrollToValue = () =>
    scrollViewRef.current?.scrollTo({
      y: (firstItemOffset + items.indexOf(value)) * ROW_HEIGHT,
      animated: false,
    });
  return (
    <View style={styles.wheel}>
      <View style={styles.lines} />
      <ScrollView
        ref={scrollViewRef}
        // Phones stop at each item by the interval, browsers by the pages.
        snapToInterval={ROW_HEIGHT}
        pagingEnabled
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onContentSizeChange={scrollToValue}
        onScroll={({ nativeEvent }) => {
          const item = rows[Math.round(nativeEvent.contentOffset.y / ROW_HEIGHT) + 1];
          if (item && item !== value) onChange(item);
        }}
      >
        {rows.map((item, index) => (
          <Text
            // biome-ignore lint/suspicious/noArrayIndexKey: an item comes again with each turn
            key={index}
            allowFontScaling={false}
            style={[styles.item, item === value && styles.chosen]}
          >
            {item && String(item).toUpperCase()}
          </Text>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  wheel: { width: 115, height: 3 * ROW_HEIGHT },
  lines: {
    position: 'absolute',
    top: ROW_HEIGHT,
    left: 0,
    right: 0,
    height: ROW_HEIGHT,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.grey600,
  },
  item: {
    height: ROW_HEIGHT,
    fontSize: 50,
    lineHeight: ROW_HEIGHT,
    textAlign: 'center',
    color: Colors.silver_1,
  },
  chosen: { color: Colors.black_1 },
});
