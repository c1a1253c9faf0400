import { type Ref, useCallback, useLayoutEffect, useRef } from 'react';
import { FlatList, type FlatListInstance, type FlatListProps } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { defaultListProps } from './listProps';

export type ListProps<Item> = FlatListProps<Item> & { ref?: Ref<FlatListInstance> };

/**
 * Every long list of the app. It takes what `FlatList` takes:
 *
 *   <List
 *     data={entries}
 *     renderItem={renderItem}
 *     keyExtractor={keyOf}
 *     refreshControl={<PullRefresh refreshing={refreshing} onRefresh={refresh} />}
 *     onEndReached={loadMore}
 *   />
 *
 * `renderItem` and `keyExtractor` stay the same function from one drawing to the next, and rows are
 * in `React.memo`; else each change draws every row again. `onEndReached` may come twice for one end.
 */
export function List<Item>({ onViewableItemsChanged, ...props }: ListProps<Item>) {
  // The framework takes this one once and for all.
  const latest = useRef(onViewableItemsChanged);
  useLayoutEffect(() => {
    latest.current = onViewableItemsChanged;
  });
  const report = useCallback<NonNullable<typeof onViewableItemsChanged>>(
    (change) => latest.current?.(change),
    [],
  );
  return (
    <FlatList
      // Who writes answers, likes or opens something with one tap.
      keyboardShouldPersistTaps="handled"
      onEndReachedThreshold={Metrics.flatListOnEndReachedThreshold}
      {...defaultListProps}
      {...props}
      onViewableItemsChanged={report}
    />
  );
}
