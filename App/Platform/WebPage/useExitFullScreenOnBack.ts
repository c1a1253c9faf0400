import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onBackButton } from '../Input/backButton';
import { enterFullScreen, leaveFullScreen } from '../Media/fullScreen';
import { os } from '../os';

/**
 * Android: while a web page's video is in full screen, the back button exits full screen, and so do links that open a
 * screen. After one back press, the back button works normally until the user touches the page. Otherwise a page could
 * block the button by always reporting full screen.
 */
export function useExitFullScreenOnBack(exit: () => void) {
  const [isFullScreen, setIsFullScreen] = useState(false);
  const hasBlockedBackRef = useRef(false);
  const exitFullScreen = useEffectEvent(exit);
  useEffect(() => {
    // Don't call `enterFullScreen` on iOS, where it would let the app rotate. Any page could otherwise unlock the
    // screen orientation by reporting full screen.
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
