/*
 * Connects the publisher's video view to the store, the heartbeat tracker and the parent's
 * callbacks. Values needed for the whole playback are fixed on the first render, and player events
 * then flow back through one handler.
 */
import { useState } from 'react';
import { configureAdVastUrl } from '@/Ads/configureAdVastUrl';
import type { VideoEvent } from '@/Analytics/videoEvents';
import { useDispatch, useStore } from '@/Store/hooks';
import { createHeartbeatTracker } from './heartbeat';
import type { PlayerProps } from './playerProps';
import { VideoActions } from './VideoRedux';
import { LIVE } from './VideoThumbnail';
import { ZabroVideoView } from './ZabroVideoView';

/** Plays a video from the publisher's server. */
export function SelfHostedVideoPlayer({
  videoId,
  duration,
  customParams,
  sound,
  canAutoPlay,
  isVisible,
  onVideoStopped,
  onFullScreen,
}: PlayerProps) {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const isLive = customParams?.is_live === true || duration === LIVE;
  // The initializer runs once per mount, so later changes to the store or the props don't alter
  // the ad URL during playback. `customParams` is spread last, so its own `is_live` wins over the
  // derived one.
  const [{ extra, adVastUrl }] = useState(() => {
    const { adConfig, bucketId } = getState().app;
    const extra = { is_live: isLive || !duration, ...customParams };
    return { extra, adVastUrl: configureAdVastUrl(adConfig, { ...extra, bucketId }) };
  });
  const [heartbeat] = useState(() => createHeartbeatTracker(videoId));

  const eventHandlers: Partial<Record<string, (event: VideoEvent) => void>> = {
    Stop: onVideoStopped,
    FullScreenEnter: () => onFullScreen(true),
    FullScreenExit: () => onFullScreen(false),
    Mute({ option }) {
      // The choice becomes the default for later videos only if this one can start automatically.
      if (canAutoPlay) dispatch(VideoActions.updateMuteStatus(option === 'Mute'));
    },
  };
  return (
    <ZabroVideoView
      videoId={videoId}
      isLive={isLive}
      defaultSound={sound}
      isPaused={!isVisible}
      adVastUrl={adVastUrl}
      extra={extra}
      onVideoEvent={(event) => {
        // The heartbeat gets the event first, before `Stop` lets the parent replace the player.
        // Events without a handler end here.
        heartbeat.handleEvent(event);
        eventHandlers[event.eventType]?.(event);
      }}
    />
  );
}
