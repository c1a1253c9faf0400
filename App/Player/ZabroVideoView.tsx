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
  /** URL of the preroll ad, or an empty string to show no ad. */
  adVastUrl: string;
  extra: CustomParams;
  isPaused: boolean;
  /** Called for all player events. The player already sends these events to analytics, so don't track them again. */
  onVideoEvent: (event: VideoEvent) => void;
};

/** Plays a preroll ad, if there is one, and then a video from the publisher's server. Doesn't wait for a tap. */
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
  const createEvent = (eventType: string, fields?: Partial<VideoEvent>) => ({
    eventType,
    sessionID,
    videoID: videoId,
    live: isLive,
    extra,
    ...fields,
  });
  const { videoProps, stop, emit } = useVideoEvents({
    videoId,
    isKnownLive: isLive,
    track: (...event) => Tracker.trackVideoEvent(createEvent(...event)),
    notifyParent: (...event) => onVideoEvent(createEvent(...event)),
  });

  const [sound, setSound] = useState(defaultSound);
  const [hasFailed, setFailed] = useState(false);
  const [isAdOver, setAdOver] = useState(adVastUrl === '');
  // True after another video has stopped this video, until the user resumes this video.
  const [isStopped, setStopped] = useState(false);
  // Release the audio focus while paused. Otherwise, another video calls `stop`, and this video doesn't resume.
  useAudioFocus(isPaused || isStopped || hasFailed ? 'off' : sound, {
    mute: () => setSound('off'),
    stop() {
      setStopped(true);
      // If the preroll ad was playing, skip the rest of the ad, because an ad has no button to resume it.
      setAdOver(true);
      stop();
    },
  });
  const changeSound = (isMuted: boolean) => {
    setSound(isMuted ? 'off' : 'on');
    emit('Mute', { option: isMuted ? 'Mute' : 'Unmute' });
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
        uri={getVideoUrl(videoId, isLive)}
        isMuted={isMuted}
        shouldPause={isPaused || isStopped || !isAdOver}
        // Render the controls after the ad. In browsers, rendering them earlier would delay the video.
        hasControls={isAdOver}
        {...videoProps}
        onPlayingChange={(isPlaying, moment) => {
          if (isPlaying) setStopped(false);
          videoProps.onPlayingChange(isPlaying, moment);
        }}
        onMutedChange={changeSound}
        onError={() => {
          setFailed(true);
          videoProps.onError();
        }}
      />
      {!isAdOver && (
        <Preroll
          vastUrl={adVastUrl}
          params={extra}
          isMuted={isMuted}
          shouldPause={isPaused}
          onStart={(ad) => emit('StartVideoAd', ad)}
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

const getVideoUrl = (videoId: string, isLive: boolean) => {
  const name = encodeURIComponent(videoId);
  return isLive
    ? `${buildConfig.LIVE_VIDEO_BASE_URL}/${name}.m3u8`
    : `${buildConfig.VIDEO_BASE_URL}/${name}.mp4`;
};

const styles = StyleSheet.create({
  // Keep the exact ratio of the video. The parent's height is rounded, which would leave a black line beside the video.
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
