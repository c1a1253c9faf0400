import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { loadPrerollAd, type PrerollAd } from '@/Ads/loadPrerollAd';
import { getArticleUrlById } from '@/Backend/webUrls';
import { Spinner } from '@/Components/Loading/Spinner';
import { useIsInBackground } from '@/Platform/useIsInBackground';
import { useStore } from '@/Store/hooks';
import type { CustomParams } from '../customParams';
import { VideoAdPlayer } from './VideoAdPlayer';

type Props = {
  /** URL of the ad request. */
  vastUrl: string;
  /** Data about the video that plays after the ad. */
  params: CustomParams;
  /** Whether the ad is muted. The mute button of the video also applies to the ad. */
  isMuted: boolean;
  /** Whether the ad is paused, because another screen covers it. */
  shouldPause: boolean;
  /** Called when the ad starts to play. */
  onStart: (ad: { adType: string; adID: string }) => void;
  /** Called when the video must start: the ad has ended, failed or was skipped, or there is no ad. */
  onDone: () => void;
};

/** In milliseconds. The ad has this long to load. Once it has loaded, it has this long again to start. */
const AD_TIMEOUT = 3000;

/** Loads a video ad and plays it on top of the actual video, which starts after the ad. */
export function Preroll({ vastUrl, params, isMuted, shouldPause, onStart, onDone }: Props) {
  const { getState } = useStore();
  const [ad, setAd] = useState<PrerollAd>();
  const [hasStarted, setStarted] = useState(false);
  const done = useEffectEvent(onDone);
  const isInBackground = useIsInBackground();

  const load = useEffectEvent((signal: AbortSignal) => {
    const { article_id } = params;
    const { webHost } = getState().app.appConfig;
    const page = article_id ? getArticleUrlById(String(article_id), webHost) : '';
    return loadPrerollAd(vastUrl, page, signal);
  });
  useEffect(() => {
    const controller = new AbortController();
    load(controller.signal).then((found) => {
      if (controller.signal.aborted) return;
      if (found) setAd(found);
      else done();
    });
    return () => controller.abort();
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the timeout restarts when the ad has loaded
  useEffect(() => {
    if (hasStarted || shouldPause || isInBackground) return;
    const timer = setTimeout(() => done(), AD_TIMEOUT);
    return () => clearTimeout(timer);
  }, [ad, hasStarted, shouldPause, isInBackground]);

  const start = (adID: string) => {
    if (!hasStarted) onStart({ adType: 'preroll', adID });
    setStarted(true);
  };
  return (
    <View style={styles.overlay}>
      {ad && (
        <VideoAdPlayer
          ad={ad}
          isMuted={isMuted}
          shouldPause={shouldPause}
          onStart={() => start(ad.adId)}
          onDone={onDone}
        />
      )}
      {!hasStarted && <Spinner color="white" style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
});
