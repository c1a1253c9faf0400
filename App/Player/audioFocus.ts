import { useEffect, useEffectEvent } from 'react';

/** `offered` is on, unless another film is heard. */
export type Sound = 'on' | 'auto' | 'off';

type On = {
  /** Another film is heard now. */
  stop: () => void;
  /** Another film was heard before; only what was offered needs it. */
  mute?: () => void;
};

/** Ends the film that is heard. */
let stopLast: (() => void) | null = null;

export const isVideoAudible = () => stopLast !== null;

/** Two films that are heard at once cannot be understood: the one that starts stops the one before. */
export function useAudioFocus(sound: Sound, on: On) {
  const stop = useEffectEvent(on.stop);
  const mute = useEffectEvent(() => on.mute?.());
  useEffect(() => {
    if (sound === 'off') return;
    if (sound === 'auto' && stopLast) return mute();
    const stopThis = () => stop();
    stopLast?.();
    stopLast = stopThis;
    return () => {
      if (stopLast === stopThis) stopLast = null;
    };
  }, [sound]);
}
