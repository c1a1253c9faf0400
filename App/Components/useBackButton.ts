import { useEffect, useEffectEvent } from 'react';
import { useScreen } from '@/Navigation/useNavigation';
import { onBackButton } from '@/Platform/Input/backButton';
import { useStore } from '@/Store/hooks';
import { hasOpenOverlay } from './overlayStack';

/**
 * Handles Android's back button while this screen is focused and no overlay is open.
 * If `onPress` returns false, other handlers receive the press.
 */
export function useBackButton(onPress: () => unknown, isEnabled = true) {
  const { key } = useScreen();
  const { getState } = useStore();
  const isFocused = () => !hasOpenOverlay() && getState().navigation.currentRouteKey === key;
  const handle = useEffectEvent(() => isFocused() && onPress() !== false);
  useEffect(() => {
    if (isEnabled) return onBackButton(() => handle());
  }, [isEnabled]);
}
