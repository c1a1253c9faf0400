import { useCallback, useEffect, useState } from 'react';
import { getCurrentTabName } from '@/Navigation/NavigationHelpers';
import { BottomTabRoutes } from '@/Navigation/route';
import { useSelector } from '@/Store/hooks';
import { pageKeyOf } from './channelPages';
import type { HomeMenuItem } from './HomeMenuItem';

/**
 * The channel whose ad is due: the one that the reader has tapped, and again when he comes back to it
 * from another tab. Swiping asks for no ad.
 */
export function useAdChannel(pages: readonly HomeMenuItem[]) {
  const [tappedKey, setTappedKey] = useState<string>();
  const [isDue, setIsDue] = useState(false);
  const isOnHome = useSelector(
    ({ navigation }) => getCurrentTabName(navigation) === BottomTabRoutes.Home,
  );
  useEffect(() => {
    if (!isOnHome) setIsDue(true);
  }, [isOnHome]);

  const currentKey = tappedKey ?? (pages[0] && pageKeyOf(pages[0]));
  const askForAd = useCallback(
    (channel: HomeMenuItem) => {
      const key = pageKeyOf(channel);
      if (key === currentKey) return;
      setTappedKey(key);
      setIsDue(true);
    },
    [currentKey],
  );
  // As the menu has it now: its name may have come in the other script since.
  const current = pages.find((channel) => pageKeyOf(channel) === currentKey);
  return { adChannel: isDue && isOnHome ? current : undefined, askForAd };
}
