import { useState } from 'react';
import { useSelector, useStore } from '@/Store/hooks';
import { isAutoplayAllowed, useAutoplayQuestion } from './autoplay';
import type { Sound } from './soundTurn';

type Film = {
  /** It may start by itself, where the reader allows that. */
  mayAutoPlay: boolean;
  /** The reader sees its page. */
  isVideoCanPlay: boolean;
};

/** When a film starts, and whether it is heard. */
export function useStart({ mayAutoPlay, isVideoCanPlay }: Film) {
  const { getState } = useStore();
  const canAutoPlay = useSelector(isAutoplayAllowed) && mayAutoPlay;
  const soundByItself = (): Sound => (getState().video.get('isDefaultMute') ? 'off' : 'offered');

  const [shouldDisplayPlayer, setDisplayPlayer] = useState(canAutoPlay);
  const [sound, setSound] = useState<Sound>(canAutoPlay ? soundByItself : 'on');
  const [isFullScreen, setFullScreen] = useState(false);
  const startWhereAllowed = (isAllowed: boolean) => {
    setDisplayPlayer(isAllowed);
    setSound(soundByItself());
  };
  useAutoplayQuestion(mayAutoPlay && isVideoCanPlay, () =>
    startWhereAllowed(isAutoplayAllowed(getState())),
  );

  const [couldPlay, setCouldPlay] = useState(isVideoCanPlay);
  if (couldPlay !== isVideoCanPlay && !isFullScreen) {
    setCouldPlay(isVideoCanPlay);
    if (mayAutoPlay) startWhereAllowed(canAutoPlay);
  }

  // What fills the screen plays on, whatever becomes of its page.
  const isSeen = isVideoCanPlay || isFullScreen;
  return {
    canAutoPlay,
    sound,
    isSeen,
    isStarted: shouldDisplayPlayer && isSeen,
    setFullScreen,
    tap() {
      setDisplayPlayer(true);
      setSound('on');
    },
    stop: () => setDisplayPlayer(false),
  };
}
