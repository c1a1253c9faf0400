import { useCallback, useEffect, useState } from 'react';
import { getCurrentTabName } from '@/Navigation/NavigationHelpers';
import { BottomTabRoutes } from '@/Navigation/route';
import { useSelector } from '@/Store/hooks';
import { isSamePage } from './channelPages';
import type { HomeMenuItem } from './HomeMenuItem';

/**
 * The channel whose ad is due: the one that the reader has tapped, and again when he comes back to it
 * from another tab. Swiping asks for no ad.
 */
export function useAdChannel(first: HomeMenuItem | undefined) {
  const [tapped, setTapped] = useState<HomeMenuItem>();
  const [isDue, setIsDue] = useState(false);
  const isOnHome = useSelector(
    ({ navigation }) => getCurrentTabName(navigation) === BottomTabRoutes.Home,
  );
  useEffect(() => {
    if (!isOnHome) setIsDue(true);
  }, [isOnHome]);

  const current = tapped ?? first;
  const askForAd = useCallback(
    (channel: HomeMenuItem) => {
      if (current && isSamePage(channel, current)) return;
      setTapped(channel);
      setIsDue(true);
    },
    [current],
  );
  return { adChannel: isDue && isOnHome ? current : undefined, askForAd };
}
