import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onBackButton } from '../Input/backButton';
import { enterFullScreen, leaveFullScreen } from '../Media/fullScreen';
import { os } from '../os';

/**
 * Android: makes the back button and links exit full screen while a web page's video is in full screen. Handles only
 * one back press until the next touch. Otherwise a page that pretends to stay in full screen could block the button.
 */
export function useExitFullScreenOnBack(exit: () => void) {
  const [isFullScreen, setIsFullScreen] = useState(false);
  const hasBlockedBackRef = useRef(false);
  const exitFullScreen = useEffectEvent(exit);
  useEffect(() => {
    // Don't call `enterFullScreen` on iOS: it would let the app rotate whenever a page reports full screen.
    if (!isFullScreen || os === 'ios') return;
    const video = { exitFullscreen: async () => exitFullScreen() };
    enterFullScreen(video);
    const stopListening = onBackButton(() => {
      if (hasBlockedBackRef.current) return false;
      hasBlockedBackRef.current = true;
      exitFullScreen();
      return true;
    });
    return () => {
      stopListening();
      leaveFullScreen(video);
    };
  }, [isFullScreen]);
  return {
    setIsFullScreen,
    onTouch() {
      hasBlockedBackRef.current = false;
    },
  };
}
