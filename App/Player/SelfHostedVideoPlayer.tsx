import { useEffect, useState } from 'react';
import { configureAdVastUrl } from '@/Ads/prerollAd';
import type { VideoEvent } from '@/Analytics/videoEvents';
import { useStore } from '@/Store/hooks';
import type { CustomParams } from './customParams';
import { createHeartbeat } from './heartbeat';
import type { Sound } from './soundTurn';
import { ZabroVideoView } from './ZabroVideoView';

type Props = {
  videoId: string;
  isLive: boolean;
  customParams: CustomParams;
  defaultSound: Sound;
  isPaused: boolean;
  onVideoStopped: () => void;
  onFullScreen: (isFullScreen: boolean) => void;
  onMuteChanged: (isMuted: boolean) => void;
};

/** Plays a film of the publisher's own. */
export function SelfHostedVideoPlayer({
  customParams,
  onVideoStopped,
  onFullScreen,
  onMuteChanged,
  ...film
}: Props) {
  const { getState } = useStore();
  const [adVastUrl] = useState(() => {
    const { adConfig, bucketId } = getState().app;
    return configureAdVastUrl(adConfig, { ...customParams, bucketId });
  });
  const [heartbeat] = useState(() => createHeartbeat(film.videoId));
  useEffect(() => heartbeat.stop, [heartbeat]);

  const changeMute = ({ option }: VideoEvent) => {
    if (option === 'Mute' || option === 'Unmute') onMuteChanged(option === 'Mute');
  };
  const reactions: Partial<Record<string, (event: VideoEvent) => void>> = {
    Stop: onVideoStopped,
    FullScreenEnter: () => onFullScreen(true),
    FullScreenExit: () => onFullScreen(false),
    Mute: changeMute,
    AudioOption: changeMute,
  };
  return (
    <ZabroVideoView
      {...film}
      adVastUrl={adVastUrl}
      extra={customParams}
      onVideoEvent={(event) => {
        heartbeat.follow(event);
        reactions[event.eventType]?.(event);
      }}
    />
  );
}
