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
  isHeld: boolean;
  onStart: () => void;
  onDone: () => void;
};

/** What an ad is reported to have reached, by the part of it that has played. */
const reaches = [
  [0.25, 'firstQuartile'],
  [0.5, 'midpoint'],
  [0.75, 'thirdQuartile'],
] as const;

/** In milliseconds. An ad that goes on by itself does so sooner. */
const PAUSE = 500;

/** Whether the phone has stopped it, for a call or since an earbud is out. At rest it only waits. */
function useIsStopped(pauses: boolean) {
  const [isStopped, setStopped] = useState(false);
  const isAway = useIsInBackground();
  const isStill = pauses && !isAway;
  useEffect(() => {
    if (!isStill) return;
    const timer = setTimeout(setStopped, PAUSE, true);
    return () => {
      clearTimeout(timer);
      setStopped(false);
    };
  }, [isStill]);
  return isStopped;
}

/**
 * An ad that plays. A tap follows its link; from its own time on the reader may skip it. One that the phone has
 * stopped he may skip at once: no button lets it go on.
 */
export function VideoAdPlayer({ ad, isMuted, isHeld, onStart, onDone }: Props) {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { link, duration, skipAfter } = ad;
  const [wait, setWait] = useState(Math.ceil(skipAfter ?? 0));
  const [isPaused, setPaused] = useState(false);
  const isStopped = useIsStopped(isPaused && !isHeld);
  const rest = isStopped ? 0 : wait;
  const hasStarted = useRef(false);
  const played = useRef(0);

  const pass = (time: number) => {
    setWait(Math.max(0, Math.ceil((skipAfter ?? 0) - time)));
    const part = duration && time / duration;
    trackAdEvents(
      ad,
      ...reaches.filter(([at]) => played.current < at && part >= at).map(([, name]) => name),
    );
    played.current = Math.max(played.current, part);
  };
  const follow = () => {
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
        isHeld={isHeld}
        hasControls={false}
        isOnTop
        onPlayingChange={(isPlaying) => {
          setPaused(!isPlaying);
          if (!isPlaying || hasStarted.current) return;
          hasStarted.current = true;
          trackAdEvents(ad, 'impression', 'creativeView', 'start');
          onStart();
        }}
        onTime={pass}
        onEnd={() => end('complete')}
        onError={onDone}
      />
      <Pressable
        role="link"
        accessibilityLabel={t('screenReader.advertisement')}
        style={StyleSheet.absoluteFill}
        onPress={follow}
      />
      {(skipAfter !== undefined || isStopped) && (
        <Button
          label={t('skip')}
          disabled={rest > 0}
          style={styles.skip}
          onPress={() => end('skip')}
        >
          <Text allowFontScaling={false} style={styles.skipText}>
            {rest > 0 ? `${t('skip')} ${rest}` : t('skip')}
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
