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

const ROW = 50;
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
  // The chosen one is the second of three rows in sight.
  const rows = isCyclic
    ? Array.from({ length: TURNS }, () => items).flat()
    : [null, ...items, null];
  const before = isCyclic ? Math.floor(TURNS / 2) * items.length - 1 : 0;
  const place = () =>
    scroller.current?.scrollTo({ y: (before + items.indexOf(value)) * ROW, animated: false });
  return (
    <View style={styles.wheel}>
      <View style={styles.lines} />
      <ScrollView
        ref={scroller}
        // Phones stop at each item by the interval, browsers by the pages.
        snapToInterval={ROW}
        pagingEnabled
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onContentSizeChange={place}
        onScroll={({ nativeEvent }) => {
          const item = rows[Math.round(nativeEvent.contentOffset.y / ROW) + 1];
          if (item && item !== value) onChange(item);
        }}
      >
        {rows.map((item, at) => (
          <Text
            // biome-ignore lint/suspicious/noArrayIndexKey: an item comes again with each turn
            key={at}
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
  wheel: { width: 115, height: 3 * ROW },
  lines: {
    position: 'absolute',
    top: ROW,
    left: 0,
    right: 0,
    height: ROW,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.grey600,
  },
  item: {
    height: ROW,
    fontSize: 50,
    lineHeight: ROW,
    textAlign: 'center',
    color: Colors.silver_1,
  },
  chosen: { color: Colors.black_1 },
});
