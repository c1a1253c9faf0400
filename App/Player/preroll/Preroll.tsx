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
  /** Where the ad is asked for. */
  vastUrl: string;
  /** What is known of the film behind it. */
  params: CustomParams;
  /** The reader's choice for the film holds for the ad too; the button for it lies above both. */
  isMuted: boolean;
  /** Another screen lies over it. */
  isHeld: boolean;
  /** The ad's first picture is there. */
  onStart: (ad: { adType: string; adID: string }) => void;
  /** There is no ad, it is over, or it was skipped. The film, which has loaded behind it, starts. */
  onDone: () => void;
};

/** In milliseconds: so long the reader waits for the server's answer, and then for the first picture. */
const PATIENCE = 3000;

/** The publisher's ad before a film, over the place where that will play. */
export function Preroll({ vastUrl, params, isMuted, isHeld, onStart, onDone }: Props) {
  const { getState } = useStore();
  const [ad, setAd] = useState<PrerollAd>();
  const [hasStarted, setStarted] = useState(false);
  const done = useEffectEvent(onDone);
  const isAway = useIsInBackground();

  const load = useEffectEvent((signal: AbortSignal) => {
    const { article_id } = params;
    const { webHost } = getState().app.appConfig;
    const page = article_id ? getArticleUrlById(String(article_id), webHost) : '';
    return loadPrerollAd(vastUrl, page, signal);
  });
  useEffect(() => {
    const asking = new AbortController();
    load(asking.signal).then((found) => {
      if (asking.signal.aborted) return;
      if (found) setAd(found);
      else done();
    });
    return () => asking.abort();
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: an ad that has come gets time of its own
  useEffect(() => {
    if (hasStarted || isHeld || isAway) return;
    const timer = setTimeout(() => done(), PATIENCE);
    return () => clearTimeout(timer);
  }, [ad, hasStarted, isHeld, isAway]);

  const start = (adID: string) => {
    if (!hasStarted) onStart({ adType: 'preroll', adID });
    setStarted(true);
  };
  return (
    <View style={styles.cover}>
      {ad && (
        <VideoAdPlayer
          ad={ad}
          isMuted={isMuted}
          isHeld={isHeld}
          onStart={() => start(ad.adId)}
          onDone={onDone}
        />
      )}
      {!hasStarted && <Spinner color="white" style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
});
