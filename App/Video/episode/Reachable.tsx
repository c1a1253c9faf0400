/*
 * Watches its children and calls `onReach` the first time they are in view while their screen is
 * the current route.
 */
import { type ReactNode, useState } from 'react';
import { InView } from '@/Components/InView';
import { useScreen } from '@/Navigation/useNavigation';
import { useSelector } from '@/Store/hooks';

/** Tells once that the reader has seen all of what is inside. */
export function Reachable({ onReach, children }: { onReach: () => void; children: ReactNode }) {
  const { key } = useScreen();
  const isSeen = useSelector(({ navigation }) => navigation.currentRouteKey === key);
  // Belongs to the mounted component, not to the content: new children don't reset it, a new mount
  // does.
  const [isReached, setReached] = useState(false);
  const reach = (isInView: boolean) => {
    if (!isInView) return;
    setReached(true);
    onReach();
  };
  return (
    <InView isActive={isSeen && !isReached} onChange={reach}>
      {children}
    </InView>
  );
}
