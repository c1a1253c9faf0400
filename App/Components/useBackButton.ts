import { useEffect, useEffectEvent } from 'react';
import { useScreen } from '@/Navigation/useNavigation';
import { onBackButton } from '@/Platform/Input/backButton';
import { useStore } from '@/Store/hooks';
import { isCovered } from './overlayStack';

/**
 * Android's back button, for the screen that the reader sees. Below another screen, while this one slides away,
 * or under something that has opened before it, the button is somebody else's. Answer false to leave it to them too.
 */
export function useBackButton(press: () => unknown, isHeard = true) {
  const { key } = useScreen();
  const { getState } = useStore();
  const isMine = () => !isCovered() && getState().navigation.currentRouteKey === key;
  const handle = useEffectEvent(() => isMine() && press() !== false);
  useEffect(() => {
    if (isHeard) return onBackButton(() => handle());
  }, [isHeard]);
}
