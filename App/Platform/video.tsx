import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent, useRef } from 'react';
import { enterFullScreen, leaveFullScreen } from './fullScreen';

type Props = {
  uri: string;
  isMuted: boolean;
  onFullScreen: (isFullScreen: boolean) => void;
  /** The film is over. */
  onEnd: () => void;
  onError: () => void;
};

/**
 * A film with the system's own controls, as large as the place that it is put in. It starts by itself
 * and ends when it is taken away.
 */
export function Video({ uri, isMuted, onFullScreen, onEnd, onError }: Props) {
  const player = useVideoPlayer(uri, (created) => {
    created.muted = isMuted;
  });
  const end = useEffectEvent(onEnd);
  const fail = useEffectEvent(onError);
  useEffect(() => {
    const start = ({ status }: { status: string }) => {
      // Asked earlier, some phones forget the wish to play.
      if (status === 'readyToPlay') player.play();
      if (status === 'error') fail();
    };
    start(player);
    const subscriptions = [
      player.addListener('statusChange', start),
      player.addListener('playToEnd', () => end()),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [player]);

  const view = useRef<VideoView>(null);
  const fill = (isFullScreen: boolean) => {
    if (view.current) (isFullScreen ? enterFullScreen : leaveFullScreen)(view.current);
    onFullScreen(isFullScreen);
  };
  useEffect(() => {
    const film = view.current;
    return () => {
      if (film) leaveFullScreen(film);
    };
  }, []);
  return (
    <VideoView
      ref={view}
      player={player}
      contentFit="contain"
      fullscreenOptions={{ enable: true }}
      playsInline
      onFullscreenEnter={() => fill(true)}
      onFullscreenExit={() => fill(false)}
      style={{ width: '100%', height: '100%' }}
    />
  );
}
