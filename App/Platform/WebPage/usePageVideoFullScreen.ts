import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onBackButton } from '../Input/backButton';
import { enterFullScreen, leaveFullScreen } from '../Media/fullScreen';
import { os } from '../os';

/**
 * Android: while a video of a web page is in full screen, the back button and links exit full screen first. A page could
 * pretend to stay in full screen and block the back button, so only one back press is handled until the next touch.
 */
export function usePageVideoFullScreen(exit: () => void) {
  const [isFullScreen, setIsFullScreen] = useState(false);
  const hasBlockedBackRef = useRef(false);
  const exitFullScreen = useEffectEvent(exit);
  useEffect(() => {
    // Skip this on iOS: `enterFullScreen` would let the app rotate for any page that reports full screen.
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
