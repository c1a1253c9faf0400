import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onBackButton } from '../Input/backButton';
import { enterFullScreen, leaveFullScreen } from '../Media/fullScreen';
import { os } from '../os';

/** Android: the back button, or a link that opens a screen, exits the full screen of a web page's video. */
export function useExitFullScreenOnBack(exit: () => void) {
  const [isFullScreen, setIsFullScreen] = useState(false);
  const hasBlockedBackRef = useRef(false);
  const exitFullScreen = useEffectEvent(exit);
  useEffect(() => {
    // On iOS, `enterFullScreen` lets the app rotate, so any page could unlock the rotation by reporting full screen.
    if (!isFullScreen || os === 'ios') return;
    const video = { exitFullscreen: async () => exitFullScreen() };
    enterFullScreen(video);
    const stopListening = onBackButton(() => {
      // Handle one press per touch. Otherwise a page could block the button by always reporting full screen.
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
