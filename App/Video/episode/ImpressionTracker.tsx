import { type ReactNode, useState } from 'react';
import { InView } from '@/Components/InView';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';

/** Calls `onImpression` once, as soon as the children are completely visible. */
export function ImpressionTracker({
  onImpression,
  children,
}: {
  onImpression: () => void;
  children: ReactNode;
}) {
  const isFocused = useIsScreenFocused();
  const [isReported, setIsReported] = useState(false);
  const handleChange = (isInView: boolean) => {
    if (!isInView) return;
    setIsReported(true);
    onImpression();
  };
  return (
    <InView isActive={isFocused && !isReported} onChange={handleChange}>
      {children}
    </InView>
  );
}
