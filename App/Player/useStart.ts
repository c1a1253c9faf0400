import { useState } from 'react';
import { useSelector, useStore } from '@/Store/hooks';
import { isAutoplayAllowed, useAutoplayQuestion } from './autoplay';
import type { VideoPlayerProps } from './playerProps';
import type { Sound } from './soundTurn';
import { VideoSourceTypes } from './VideoSourceTypes';

/** When a film starts, and whether it is heard. */
export function useStart({
  type,
  isAutoPlayComponent = false,
  isVideoCanPlay = true,
}: VideoPlayerProps) {
  const { getState } = useStore();
  // Nothing that another host plays starts by itself.
  const mayAutoPlay = isAutoPlayComponent && type === VideoSourceTypes.ZABROVIDEO;
  const canAutoPlay = useSelector(isAutoplayAllowed) && mayAutoPlay;
  const soundByItself = (): Sound => (getState().video.get('isDefaultMute') ? 'off' : 'offered');

  const [shouldDisplayPlayer, setDisplayPlayer] = useState(canAutoPlay);
  const [sound, setSound] = useState<Sound>(canAutoPlay ? soundByItself : 'on');
  const [isFullScreen, setFullScreen] = useState(false);
  const startWhereAllowed = (isAllowed: boolean) => {
    setDisplayPlayer(isAllowed);
    setSound(soundByItself());
  };

  // The one answer starts every film that waited for it.
  const isQuestionOpen = useAutoplayQuestion(mayAutoPlay && isVideoCanPlay);
  const [wasQuestionOpen, setWasQuestionOpen] = useState(isQuestionOpen);
  if (wasQuestionOpen !== isQuestionOpen) {
    setWasQuestionOpen(isQuestionOpen);
    if (mayAutoPlay) startWhereAllowed(canAutoPlay);
  }

  const [couldPlay, setCouldPlay] = useState(isVideoCanPlay);
  if (couldPlay !== isVideoCanPlay && !isFullScreen) {
    setCouldPlay(isVideoCanPlay);
    if (isAutoPlayComponent) startWhereAllowed(canAutoPlay);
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
