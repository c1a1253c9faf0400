/*
 * Shows `List` and `InView` at work, with their callbacks written out as text. `SampleList` keeps
 * the visible rows, the header height and the refresh state, and passes them to labels above the
 * list. `VisibilityLabel` does the same for a single view.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { lightColors } from '@/Themes/palettes';
import { Button } from '../Button';
import { InView } from '../InView';
import { testProps } from '../testProps';
import { List } from './List';
import { PullRefresh } from './PullRefresh';

/**
 * The strings "1" to "60" are unique, so each row can be its own key.
 */
const rows = Array.from({ length: 60 }, (_, at) => `${at + 1}`);
const getKey = (row: string) => row;
/**
 * Defined outside the component, so its identity stays the same when a state change re-renders
 * `SampleList`.
 */
const renderRow = ({ item }: { item: string }) => <Text style={styles.row}>{item}</Text>;

function SampleList() {
  const [visible, setVisible] = useState('');
  const [isHeaderTall, setHeaderTall] = useState(false);
  const [refreshes, setRefreshes] = useState(0);
  const [refreshing, setRefreshing] = useState(false);
  // Simulates a request: the spinner shows for 500 ms, then the timer calls
  // `setRefreshing(false)`, its third argument being passed on to the callback.
  const refresh = () => {
    setRefreshes(refreshes + 1);
    setRefreshing(true);
    setTimeout(setRefreshing, 500, false);
  };
  return (
    <>
      <View style={styles.bar}>
        <Button label="Header" onPress={() => setHeaderTall(!isHeaderTall)}>
          <Text style={styles.button}>Header</Text>
        </Button>
        <Text style={styles.label} {...testProps('visible-rows')}>
          {visible}
        </Text>
        <Text style={styles.label} {...testProps('refreshes')}>
          {refreshes}
        </Text>
      </View>
      <List
        style={styles.list}
        data={rows}
        keyExtractor={getKey}
        renderItem={renderRow}
        ListHeaderComponent={<View style={isHeaderTall ? styles.tall : styles.low} />}
        onViewableItemsChanged={({ viewableItems }) =>
          setVisible(viewableItems.map(({ item }) => item).join(' '))
        }
        refreshControl={<PullRefresh refreshing={refreshing} onRefresh={refresh} />}
      />
    </>
  );
}

function VisibilityLabel() {
  // Starts as false, so the text reads "clipped or hidden" until `InView` first reports true.
  const [isInView, setInView] = useState(false);
  return (
    <InView onChange={setInView} style={styles.bar}>
      <Text style={styles.label} {...testProps('in-view')}>
        {isInView ? 'completely visible' : 'clipped or hidden'}
      </Text>
    </InView>
  );
}

/**
 * The header grows by 160 (170 - 10), exactly four rows of 40. Unscrolled, the 320 high list has
 * 310 left below the low header, or seven whole rows, and 150 below the tall one, or three.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 12, padding: 12 },
  button: { ...getTypefaceStyle('PingFangSC-Regular'), fontSize: 16, color: lightColors.indicator },
  label: { ...getTypefaceStyle('PingFangSC-Regular'), fontSize: 16, color: Colors.grey400 },
  list: { height: 320 },
  row: { height: 40, padding: 12, color: Colors.grey400 },
  low: { height: 10, backgroundColor: lightColors.indicator },
  tall: { height: 170, backgroundColor: lightColors.indicator },
});

export const lists = {
  'visible rows, pull to refresh': <SampleList />,
  'in view': <VisibilityLabel />,
};
