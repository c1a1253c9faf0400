import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onBackButton } from '../Input/backButton';
import { enterFullScreen, leaveFullScreen } from '../Media/fullScreen';
import { os } from '../os';

/**
 * While a film of a web page fills an Android's screen, "back" and links end that first. What a page says of itself
 * proves nothing: until the next touch it holds "back" once.
 */
export function usePageVideoFullScreen(exit: () => void) {
  const [fillsScreen, setIsFullScreen] = useState(false);
  const hasHeld = useRef(false);
  const end = useEffectEvent(exit);
  useEffect(() => {
    // On an iPhone the app would turn with the phone, for whatever page says so.
    if (!fillsScreen || os === 'ios') return;
    const film = { exitFullscreen: async () => end() };
    enterFullScreen(film);
    const stopListening = onBackButton(() => {
      if (hasHeld.current) return false;
      hasHeld.current = true;
      end();
      return true;
    });
    return () => {
      stopListening();
      leaveFullScreen(film);
    };
  }, [fillsScreen]);
  return {
    setIsFullScreen,
    onTouch() {
      hasHeld.current = false;
    },
  };
}
