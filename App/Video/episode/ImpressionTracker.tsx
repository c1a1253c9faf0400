import { type ReactNode, useState } from 'react';
import { InView } from '@/Components/InView';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';

type Props<Item> = {
  item: Item;
  onImpression: (item: Item) => void;
  /** The card that shows the item. */
  children: ReactNode;
};

/** Calls `onImpression` once per item, as soon as the item is completely visible. A refresh replaces the item. */
export function ImpressionTracker<Item>({ item, onImpression, children }: Props<Item>) {
  const isFocused = useIsScreenFocused();
  const [reportedItem, setReportedItem] = useState<Item>();
  const handleChange = (isInView: boolean) => {
    if (!isInView) return;
    setReportedItem(item);
    onImpression(item);
  };
  return (
    <InView isActive={isFocused && reportedItem !== item} onChange={handleChange}>
      {children}
    </InView>
  );
}
