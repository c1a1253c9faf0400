import type { OnPressItem } from '../cards/cardProps';
import type { RowProps } from '../rowKinds';

/** Returns a card's index and the callbacks that report its taps to the list. */
export const getCardProps = ({ entry, index, list: { onPress, onShare } }: RowProps) => ({
  listIndex: index,
  onPressItem: (...tap: Parameters<OnPressItem>) => onPress(entry, index, ...tap),
  onShareIconClick: () => onShare(entry, index),
});
