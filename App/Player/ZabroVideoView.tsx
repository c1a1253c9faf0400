import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import type { VideoEvent } from '@/Analytics/videoEvents';
import { buildConfig } from '@/Backend/buildConfig';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { systemFont } from '@/Platform/Display/font';
import { Video } from '@/Platform/Media/video';
import { randomUUID } from '@/Platform/uuid';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { type Sound, useAudioFocus } from './audioFocus';
import type { CustomParams } from './customParams';
import { Preroll } from './preroll/Preroll';
import { useVideoEvents } from './useVideoEvents';

type Props = {
  videoId: string;
  isLive: boolean;
  defaultSound: Sound;
  /** Where the ad before the film is asked for. */
  adVastUrl: string;
  extra: CustomParams;
  /** It waits where it is. */
  isPaused: boolean;
  /** Is told all that happens; the reports are sent already. */
  onVideoEvent: (event: VideoEvent) => void;
};

/** A film of the publisher's own, behind its ad. Starts at once. */
export function ZabroVideoView({
  videoId,
  isLive,
  defaultSound,
  adVastUrl,
  extra,
  isPaused,
  onVideoEvent,
}: Props) {
  const t = useTranslate();
  const [sessionID] = useState(randomUUID);
  const eventOf = (eventType: string, fields?: Partial<VideoEvent>) => ({
    eventType,
    sessionID,
    videoID: videoId,
    live: isLive,
    extra,
    ...fields,
  });
  const { film, stop, tell } = useVideoEvents({
    videoId,
    isSaidLive: isLive,
    report: (...what) => Tracker.trackVideoEvent(eventOf(...what)),
    inform: (...what) => onVideoEvent(eventOf(...what)),
  });

  const [sound, setSound] = useState(defaultSound);
  const [hasFailed, setFailed] = useState(false);
  const [isAdOver, setAdOver] = useState(adVastUrl === '');
  // Stopped by another film; the reader can let it go on.
  const [isStopped, setStopped] = useState(false);
  // Nobody hears one that waits, and what is heard above it must not end it.
  useAudioFocus(isPaused || isStopped || hasFailed ? 'off' : sound, {
    mute: () => setSound('off'),
    stop() {
      setStopped(true);
      // An ad has no button that lets it go on.
      setAdOver(true);
      stop();
    },
  });
  const changeSound = (isMuted: boolean) => {
    setSound(isMuted ? 'off' : 'on');
    tell('Mute', { option: isMuted ? 'Mute' : 'Unmute' });
  };

  if (hasFailed) {
    const message = t('videoFailed');
    return (
      <Button label={message} style={styles.failure} onPress={() => setFailed(false)}>
        <Text style={styles.message}>{message}</Text>
      </Button>
    );
  }
  const isMuted = sound === 'off';
  return (
    <View style={styles.view}>
      <Video
        uri={addressOf(videoId, isLive)}
        isMuted={isMuted}
        isHeld={isPaused || isStopped || !isAdOver}
        // Nobody reaches them under the ad, and the time that browsers need to draw them delays the film.
        hasControls={isAdOver}
        {...film}
        onPlayingChange={(isPlaying, moment) => {
          if (isPlaying) setStopped(false);
          film.onPlayingChange(isPlaying, moment);
        }}
        onMutedChange={changeSound}
        onError={() => {
          setFailed(true);
          film.onError();
        }}
      />
      {!isAdOver && (
        <Preroll
          vastUrl={adVastUrl}
          params={extra}
          isMuted={isMuted}
          isHeld={isPaused}
          onStart={(ad) => tell('StartVideoAd', ad)}
          onDone={() => setAdOver(true)}
        />
      )}
      <Button
        label={t(isMuted ? 'soundOn' : 'soundOff')}
        style={styles.sound}
        onPress={() => changeSound(!isMuted)}
      >
        <Image source={isMuted ? Images.soundOff : Images.soundOn} />
      </Button>
    </View>
  );
}

const addressOf = (videoId: string, isLive: boolean) => {
  const name = encodeURIComponent(videoId);
  return isLive
    ? `${buildConfig.LIVE_VIDEO_BASE_URL}/${name}.m3u8`
    : `${buildConfig.VIDEO_BASE_URL}/${name}.mp4`;
};

const styles = StyleSheet.create({
  // The frame's height is a whole number: a film that fits into it leaves a black line beside it.
  view: { width: '100%', aspectRatio: 16 / 9 },
  failure: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  message: { ...systemFont, fontSize: 16, color: 'white' },
  sound: {
    position: 'absolute',
    top: 8,
    right: 8,
    padding: 8,
    borderRadius: 18,
    backgroundColor: Colors.black40,
  },
});
