import { useRef } from 'react';
import { type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { ScrollView } from '@/Platform/Display/ScrollView';
import { Colors } from '@/Themes/Colors';

type Props<Item> = {
  items: readonly Item[];
  value: Item;
  onChange: (item: Item) => void;
  /** If true, the wheel continues with the first item after the last one. */
  isCyclic?: boolean;
};

const ROW_HEIGHT = 50;
/** How often a cyclic wheel repeats its items. The wheel starts in the middle, so the user doesn't reach an end. */
const REPETITIONS = 21;

/** A picker that the user scrolls like a wheel. The item in the middle, between two lines, is selected. */
export function WheelPicker<Item extends string | number>({
  items,
  value,
  onChange,
  isCyclic = false,
}: Props<Item>) {
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  // The selected item is in the middle of three visible rows, so add an empty row before and after the items.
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
        // The wheel stops at each item: with `snapToInterval` on phones, with `pagingEnabled` in browsers.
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
            // biome-ignore lint/suspicious/noArrayIndexKey: a cyclic wheel repeats its items
            key={index}
            allowFontScaling={false}
            style={[styles.item, item === value && styles.selected]}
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
  selected: { color: Colors.black_1 },
});
