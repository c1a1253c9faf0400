import { useEffect, useState } from 'react';
import { useOnChangeToTrue } from '@/Components/useOnChangeToTrue';
import { useSelector, useStore } from '@/Store/hooks';
import { isVideoAudible, type Sound } from './audioFocus';
import { isAutoplayAllowed, isAutoplayDisabled, useAutoplayPrompt } from './autoplay';
import type { VideoPlayerProps } from './playerProps';
import { VideoSourceTypes } from './VideoSourceTypes';

/** One that `waits` shows its still, too, and plays as soon as it is due. */
type Stage = 'still' | 'waits' | 'plays';

/** In milliseconds. Who flicks through a text passes its films sooner. */
const GLANCE = 300;

/** When a film starts, and whether it is heard. */
export function usePlaybackState({
  type,
  isAutoPlayComponent = false,
  canPlay = true,
  autoplayTrigger: starts = 'visible',
}: VideoPlayerProps) {
  const { getState } = useStore();
  // Nothing that another host plays starts by itself.
  const mayAutoPlay = isAutoPlayComponent && type === VideoSourceTypes.ZABROVIDEO;
  const canAutoPlay = useSelector(isAutoplayAllowed) && mayAutoPlay;
  const isRefused = useSelector(isAutoplayDisabled) && mayAutoPlay;

  const [stage, setStage] = useState<Stage>(mayAutoPlay ? 'waits' : 'still');
  const [sound, setSound] = useState<Sound>('on');
  const [isFullScreen, setFullScreen] = useState(false);
  // On top of a page the reader is at it when that opens.
  const [isReached, setReached] = useState(starts !== 'visible');
  const [isInSight, setInSight] = useState(false);
  useEffect(() => {
    if (!isInSight) return;
    const timer = setTimeout(setReached, GLANCE, true);
    return () => clearTimeout(timer);
  }, [isInSight]);
  // What fills the screen plays on, whatever becomes of its page.
  const isSeen = canPlay || isFullScreen;
  useOnChangeToTrue(!isSeen, () => {
    setReached(false);
    setInSight(false);
    // Where no film starts by itself, one that he has started goes on when he is back at it.
    const goesOn = !isAutoPlayComponent && stage !== 'still';
    setStage(mayAutoPlay || goesOn ? 'waits' : 'still');
  });

  // Out of sight it would be over when the reader comes, and its advertiser would pay for what nobody saw.
  const mayStart = stage === 'waits' && isSeen && !isRefused && starts !== 'none';
  const isDue = mayStart && isReached;
  // The one answer starts every film that waited for it, and touches none that he has started.
  const isQuestionOpen = useAutoplayPrompt(mayAutoPlay && isDue) && mayAutoPlay;
  if (isDue && !isQuestionOpen) {
    // Another that he has started since is not ended by one that goes on.
    const mayGoOn = !mayAutoPlay && !isVideoAudible();
    setStage(canAutoPlay || mayGoOn ? 'plays' : 'still');
    if (mayAutoPlay) setSound(getState().video.get('isDefaultMute') ? 'off' : 'auto');
  }

  return {
    canAutoPlay,
    sound,
    isSeen,
    isStarted: stage === 'plays' && isSeen,
    /** For the `InView` around its still. */
    sight: { isActive: mayStart && !isReached, onChange: setInSight },
    setFullScreen,
    tap() {
      setStage('plays');
      setSound('on');
    },
    stop: () => setStage('still'),
  };
}
