import { type ReactNode, useState } from 'react';
import { InView } from '@/Components/InView';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';

/** Tells once that the reader has seen all of what is inside. */
export function ImpressionTracker({
  onImpression,
  children,
}: {
  onImpression: () => void;
  children: ReactNode;
}) {
  const isSeen = useIsScreenFocused();
  const [isReached, setReached] = useState(false);
  const reach = (isInView: boolean) => {
    if (!isInView) return;
    setReached(true);
    onImpression();
  };
  return (
    <InView isActive={isSeen && !isReached} onChange={reach}>
      {children}
    </InView>
  );
}
