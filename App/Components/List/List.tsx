import { type Ref, useCallback, useLayoutEffect, useRef } from 'react';
import { FlatList, type FlatListInstance, type FlatListProps } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { defaultListProps } from './listProps';

export type ListProps<Item> = FlatListProps<Item> & { ref?: Ref<FlatListInstance> };

/**
 * Use this component for all long lists. It has the props of `FlatList`:
 *
 *   <List
 *     data={entries}
 *     renderItem={renderItem}
 *     keyExtractor={getKey}
 *     refreshControl={<PullRefresh refreshing={refreshing} onRefresh={refresh} />}
 *     onEndReached={loadMore}
 *   />
 *
 * - Memoize `renderItem` and `keyExtractor`, and wrap rows in `React.memo`. Otherwise every change re-renders all rows.
 * - `onEndReached` may be called twice before more rows load.
 */
export function List<Item>({ onViewableItemsChanged, ...props }: ListProps<Item>) {
  // `FlatList` doesn't allow `onViewableItemsChanged` to change. Pass a constant function that calls the
  // latest callback.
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
      // Lets the user press buttons while the keyboard is open.
      keyboardShouldPersistTaps="handled"
      onEndReachedThreshold={Metrics.flatListOnEndReachedThreshold}
      {...defaultListProps}
      {...props}
      onViewableItemsChanged={report}
    />
  );
}
