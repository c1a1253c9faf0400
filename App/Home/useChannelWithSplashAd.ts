import { useCallback, useEffect, useState } from 'react';
import { getCurrentTabName } from '@/Navigation/NavigationHelpers';
import { BottomTabRoutes } from '@/Navigation/route';
import { useSelector } from '@/Store/hooks';
import { getChannelKey } from './channelPages';
import type { HomeMenuItem } from './HomeMenuItem';

/** Returns the channel whose splash ad must be shown. Swiping to another channel shows no ad. */
export function useChannelWithSplashAd(pages: readonly HomeMenuItem[]) {
  const [tappedKey, setTappedKey] = useState<string>();
  const [isDue, setIsDue] = useState(false);
  const isOnHome = useSelector(
    ({ navigation }) => getCurrentTabName(navigation) === BottomTabRoutes.Home,
  );
  useEffect(() => {
    if (!isOnHome) setIsDue(true);
  }, [isOnHome]);

  const currentKey = tappedKey ?? (pages[0] && getChannelKey(pages[0]));
  const requestAd = useCallback(
    (channel: HomeMenuItem) => {
      const key = getChannelKey(channel);
      if (key === currentKey) return;
      setTappedKey(key);
      setIsDue(true);
    },
    [currentKey],
  );
  // Find the channel in the current menu, as the name of a channel changes with the language.
  const current = pages.find((channel) => getChannelKey(channel) === currentKey);
  return { adChannel: isDue && isOnHome ? current : undefined, requestAd };
}
