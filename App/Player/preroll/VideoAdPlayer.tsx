import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { type PrerollAd, trackAdEvents } from '@/Ads/loadPrerollAd';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { systemFont } from '@/Platform/Display/font';
import { Video } from '@/Platform/Media/video';
import { useIsInBackground } from '@/Platform/useIsInBackground';
import { useDispatch } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';

type Props = {
  ad: PrerollAd;
  isMuted: boolean;
  shouldPause: boolean;
  onStart: () => void;
  onDone: () => void;
};

/** The tracking events for the ad's progress, by the fraction of the ad that has played. */
const progressEvents = [
  [0.25, 'firstQuartile'],
  [0.5, 'midpoint'],
  [0.75, 'thirdQuartile'],
] as const;

/** In milliseconds. An ad that stops for a shorter time doesn't count as paused. */
const MIN_PAUSE = 500;

/** Returns whether the OS has paused the ad, for example for a call. */
function useIsPausedByOs(isPaused: boolean) {
  const [isPausedByOs, setPausedByOs] = useState(false);
  const isInBackground = useIsInBackground();
  // Ignore pauses in the background, as the ad resumes automatically in the foreground.
  const isPausedInForeground = isPaused && !isInBackground;
  useEffect(() => {
    if (!isPausedInForeground) return;
    const timer = setTimeout(setPausedByOs, MIN_PAUSE, true);
    return () => {
      clearTimeout(timer);
      setPausedByOs(false);
    };
  }, [isPausedInForeground]);
  return isPausedByOs;
}

/** Plays a video ad, which the user can skip after `skipAfter` seconds. A tap opens the ad's link. */
export function VideoAdPlayer({ ad, isMuted, shouldPause, onStart, onDone }: Props) {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { link, duration, skipAfter } = ad;
  const [remainingWait, setWait] = useState(Math.ceil(skipAfter ?? 0));
  const [isPaused, setPaused] = useState(false);
  const isPausedByOs = useIsPausedByOs(isPaused && !shouldPause);
  // The user can skip a paused ad immediately, because the ad has no play button.
  const secondsToSkip = isPausedByOs ? 0 : remainingWait;
  const hasStartedRef = useRef(false);
  const playedPartRef = useRef(0);

  const handleTime = (time: number) => {
    setWait(Math.max(0, Math.ceil((skipAfter ?? 0) - time)));
    const part = duration && time / duration;
    trackAdEvents(
      ad,
      ...progressEvents
        .filter(([at]) => playedPartRef.current < at && part >= at)
        .map(([, name]) => name),
    );
    playedPartRef.current = Math.max(playedPartRef.current, part);
  };
  const openLink = () => {
    if (!link) return;
    trackAdEvents(ad, 'click');
    dispatch(NavigationActions.navigateToDeeplinkScreen(link));
  };
  const end = (how: 'complete' | 'skip') => {
    trackAdEvents(ad, how);
    onDone();
  };
  return (
    <>
      <Video
        uri={ad.url}
        isMuted={isMuted}
        shouldPause={shouldPause}
        hasControls={false}
        isOnTop
        onPlayingChange={(isPlaying) => {
          setPaused(!isPlaying);
          if (!isPlaying || hasStartedRef.current) return;
          hasStartedRef.current = true;
          trackAdEvents(ad, 'impression', 'creativeView', 'start');
          onStart();
        }}
        onTime={handleTime}
        onEnd={() => end('complete')}
        onError={onDone}
      />
      <Pressable
        role="link"
        accessibilityLabel={t('screenReader.advertisement')}
        style={StyleSheet.absoluteFill}
        onPress={openLink}
      />
      {(skipAfter !== undefined || isPausedByOs) && (
        <Button
          label={t('skip')}
          disabled={secondsToSkip > 0}
          style={styles.skip}
          onPress={() => end('skip')}
        >
          <Text allowFontScaling={false} style={styles.skipText}>
            {secondsToSkip > 0 ? `${t('skip')} ${secondsToSkip}` : t('skip')}
          </Text>
        </Button>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  skip: {
    position: 'absolute',
    right: 8,
    bottom: 8,
    minWidth: 72,
    padding: 10,
    alignItems: 'center',
    borderRadius: 2,
    backgroundColor: Colors.black40,
  },
  skipText: { ...systemFont, fontSize: 14, lineHeight: 16, color: 'white' },
});
