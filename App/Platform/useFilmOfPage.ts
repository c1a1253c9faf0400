import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onBackButton } from './backButton';
import { enterFullScreen, leaveFullScreen } from './fullScreen';

/**
 * While a film of a web page fills an Android's screen, "back" and links end that first. What a page says of itself
 * proves nothing: until the next touch it holds "back" once.
 */
export function useFilmOfPage(exit: () => void) {
  const [fillsScreen, setFillsScreen] = useState(false);
  const hasHeld = useRef(false);
  const end = useEffectEvent(exit);
  useEffect(() => {
    if (!fillsScreen) return;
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
    setFillsScreen,
    touch() {
      hasHeld.current = false;
    },
  };
}
