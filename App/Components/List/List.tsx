import { type Ref, useCallback, useLayoutEffect, useRef } from 'react';
import { FlatList, type FlatListInstance, type FlatListProps } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { defaultListProps } from './listProps';

export type ListProps<Item> = FlatListProps<Item> & { ref?: Ref<FlatListInstance> };

/**
 * Use this for all long lists. It has the props of `FlatList`:
 *
 *   <List
 *     data={entries}
 *     renderItem={renderItem}
 *     keyExtractor={getKey}
 *     refreshControl={<PullRefresh refreshing={refreshing} onRefresh={refresh} />}
 *     onEndReached={loadMore}
 *   />
 *
 * Pass the same `renderItem` and `keyExtractor` on each render and wrap rows in `React.memo`, otherwise every
 * change renders all rows again. `onEndReached` may be called twice before more rows load.
 */
export function List<Item>({ onViewableItemsChanged, ...props }: ListProps<Item>) {
  // `FlatList` doesn't allow `onViewableItemsChanged` to change, so call the latest one from a constant
  // function.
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
      // If the keyboard is open, a tap on a button in a row still presses the button.
      keyboardShouldPersistTaps="handled"
      onEndReachedThreshold={Metrics.flatListOnEndReachedThreshold}
      {...defaultListProps}
      {...props}
      onViewableItemsChanged={report}
    />
  );
}
