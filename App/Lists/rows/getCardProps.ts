import type { OnPressItem } from '../cards/cardProps';
import type { RowProps } from '../rowKinds';

/** What every card needs to tell where it was tapped. */
export const getCardProps = ({ entry, index, list: { onPress, onShare } }: RowProps) => ({
  listIndex: index,
  onPressItem: (...tap: Parameters<OnPressItem>) => onPress(entry, index, ...tap),
  onShareIconClick: () => onShare(entry, index),
});
