import { useEffect, useState } from 'react';
import { useOnChangeToTrue } from '@/Components/useOnChangeToTrue';
import { useSelector, useStore } from '@/Store/hooks';
import { isAnyVideoAudible, type Sound } from './audioFocus';
import { isAutoplayAllowed, isAutoplayDisabled, useAutoplaySettingPrompt } from './autoplay';
import type { VideoPlayerProps } from './playerProps';
import { VideoSourceTypes } from './VideoSourceTypes';

/** `waiting`: shows the thumbnail until the video starts automatically. */
type Stage = 'thumbnail' | 'waiting' | 'playing';

/** In milliseconds. A video must be visible for this time before it starts, so the user can scroll past it. */
const MIN_VISIBLE_TIME = 300;

/** Decides when a video starts, and whether it has sound. */
export function usePlaybackState({
  type,
  isAutoPlayComponent = false,
  canPlay = true,
  autoplayTrigger = 'visible',
}: VideoPlayerProps) {
  const { getState } = useStore();
  // Only videos from the publisher's server start automatically.
  const supportsAutoplay = isAutoPlayComponent && type === VideoSourceTypes.ZABROVIDEO;
  const canAutoPlay = useSelector(isAutoplayAllowed) && supportsAutoplay;
  const isDisabled = useSelector(isAutoplayDisabled) && supportsAutoplay;

  const [stage, setStage] = useState<Stage>(supportsAutoplay ? 'waiting' : 'thumbnail');
  const [sound, setSound] = useState<Sound>('on');
  const [isFullScreen, setFullScreen] = useState(false);
  // Whether the video has been visible long enough to start. `pageOpen` videos start without this delay.
  const [isReached, setReached] = useState(autoplayTrigger !== 'visible');
  const [isInView, setInView] = useState(false);
  useEffect(() => {
    if (!isInView) return;
    const timer = setTimeout(setReached, MIN_VISIBLE_TIME, true);
    return () => clearTimeout(timer);
  }, [isInView]);
  // A video in full screen counts as visible, even if another page is focused.
  const isVisible = canPlay || isFullScreen;
  useOnChangeToTrue(!isVisible, () => {
    setReached(false);
    setInView(false);
    // If the user has started a video without autoplay, the video resumes when it is visible again.
    const shouldResume = !isAutoPlayComponent && stage !== 'thumbnail';
    setStage(supportsAutoplay || shouldResume ? 'waiting' : 'thumbnail');
  });

  // Start only visible videos. Otherwise, the advertiser would pay for an unseen ad.
  const canStart = stage === 'waiting' && isVisible && !isDisabled && autoplayTrigger !== 'none';
  const isDue = canStart && isReached;
  // Ask the user before the first autoplay. Videos that the user has started don't wait for the answer.
  const isWaitingForChoice =
    useAutoplaySettingPrompt(supportsAutoplay && isDue) && supportsAutoplay;
  if (isDue && !isWaitingForChoice) {
    // Don't resume while another video is audible. Otherwise, the other video would stop.
    const canResume = !supportsAutoplay && !isAnyVideoAudible();
    setStage(canAutoPlay || canResume ? 'playing' : 'thumbnail');
    if (supportsAutoplay) setSound(getState().video.get('isDefaultMute') ? 'off' : 'auto');
  }

  return {
    canAutoPlay,
    sound,
    isVisible,
    isStarted: stage === 'playing' && isVisible,
    /** Props for the `InView` around the thumbnail, which detects when the video becomes visible. */
    inViewProps: { isActive: canStart && !isReached, onChange: setInView },
    setFullScreen,
    tap() {
      setStage('playing');
      setSound('on');
    },
    stop: () => setStage('thumbnail'),
  };
}
