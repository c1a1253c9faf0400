import { useEffect, useEffectEvent } from 'react';

/** `auto` turns the sound on, unless another video is already audible. */
export type Sound = 'on' | 'auto' | 'off';

type Callbacks = {
  /** Called when another video takes the audio focus. */
  stop: () => void;
  /** Called if `sound` is `auto` and another video already has the audio focus. */
  mute?: () => void;
};

/** Stops the video that is currently audible. Null if no video is audible. */
let stopAudibleVideo: (() => void) | null = null;

export const isAnyVideoAudible = () => stopAudibleVideo !== null;

/** Ensures that only one video is audible at a time: a video that starts with sound stops the previous one. */
export function useAudioFocus(sound: Sound, callbacks: Callbacks) {
  const stop = useEffectEvent(callbacks.stop);
  const mute = useEffectEvent(() => callbacks.mute?.());
  useEffect(() => {
    if (sound === 'off') return;
    if (sound === 'auto' && stopAudibleVideo) return mute();
    const stopThis = () => stop();
    stopAudibleVideo?.();
    stopAudibleVideo = stopThis;
    return () => {
      if (stopAudibleVideo === stopThis) stopAudibleVideo = null;
    };
  }, [sound]);
}
