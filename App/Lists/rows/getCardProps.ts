import type { OnPressItem } from '../cards/cardProps';
import type { RowProps } from '../rowKinds';

/** Returns props that pass a card's taps to the list. */
export const getCardProps = ({ entry, index, list: { onPress, onShare } }: RowProps) => ({
  listIndex: index,
  onPressItem: (...tap: Parameters<OnPressItem>) => onPress(entry, index, ...tap),
  onShareIconClick: () => onShare(entry, index),
});
