import { useEffect, useEffectEvent, useState } from 'react';
import { Modal, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { windowSize } from '../Display/windowSize';
import { onBackButton } from '../Input/backButton';
import { useFrame } from '../WebPage/useIframe.web';
import {
  type AdEvent,
  type AdRequest,
  type AdViews,
  type BannerAdProps,
  type InterstitialAdProps,
  isAction,
} from './adView';

export function BannerAd({ request, sizes, playVideo, onAdLoaded, ...props }: BannerAdProps) {
  const ad = useServedAd(request, sizes, props.onAdFailedToLoad);
  return (
    ad && (
      <AdFrame
        ad={ad}
        label={props.label}
        playVideo={playVideo}
        onLoad={() => onAdLoaded(ad.width, ad.height)}
        onAppEvent={props.onAppEvent}
      />
    )
  );
}

export function InterstitialAd({ request, onAdClosed, ...props }: InterstitialAdProps) {
  const ad = useServedAd(request, [[windowSize.width, windowSize.height]], props.onAdFailedToLoad);
  const open = useEffectEvent(() => {
    props.onAdLoaded();
    props.onAdOpened();
  });
  const close = useEffectEvent(onAdClosed);
  useEffect(() => {
    if (!ad) return;
    open();
    return onBackButton(() => {
      close();
      return true;
    });
  }, [ad]);

  if (!ad) return null;
  return (
    <Modal>
      <View style={styles.fullScreen}>
        <AdFrame
          ad={ad}
          label={props.label}
          playVideo
          onAppEvent={(event) => {
            props.onAppEvent(event);
            // What the tap has opened lies under the ad.
            onAdClosed();
          }}
        />
        <TouchableOpacity
          accessibilityRole="button"
          accessibilityLabel={props.closeLabel}
          style={styles.close}
          onPress={onAdClosed}
        >
          <Text style={styles.cross}>✕</Text>
        </TouchableOpacity>
      </View>
    </Modal>
  );
}

type ServedAd = { width: number; height: number; html: string };

/** The ad that the server has for this place, once it has come. */
function useServedAd(request: AdRequest, sizes: BannerAdProps['sizes'], onFailed: () => void) {
  const [ad, setAd] = useState<ServedAd>();
  const fail = useEffectEvent(onFailed);
  const address = addressOf(request, sizes);
  useEffect(() => {
    const asking = new AbortController();
    fetchAd(address, asking.signal).then(setAd, () => {
      if (!asking.signal.aborted) fail();
    });
    return () => asking.abort();
  }, [address]);
  return ad;
}

async function fetchAd(address: string, signal: AbortSignal): Promise<ServedAd> {
  const answer = await fetch(address, { signal });
  if (answer.status !== 200) throw new Error(`no ad: ${answer.status}`);
  return answer.json();
}

function addressOf({ server, adUnitId, customParams }: AdRequest, sizes: BannerAdProps['sizes']) {
  const query = Object.entries({
    size: sizes.map((size) => size.join('x')).join('|'),
    ...customParams,
  }).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  return `${server}${adUnitId}?${query.join('&')}`;
}

type FrameProps = Pick<BannerAdProps, 'label' | 'playVideo' | 'onAppEvent'> & {
  ad: ServedAd;
  onLoad?(): void;
};

/** A stranger's page, in a frame that lets it run, open new windows and speak to the app. */
function AdFrame({ ad, label, playVideo, onLoad, onAppEvent }: FrameProps) {
  const [isLoaded, setIsLoaded] = useState(false);
  // A script in the ad speaks whenever it likes.
  const frame = useFrame(ad.html, (data, takeTouch) => {
    const event: AdEvent = Object(data);
    if (isAction(event) && takeTouch()) onAppEvent(event);
  });
  useEffect(() => {
    if (isLoaded) frame.ref.current?.contentWindow?.postMessage({ playVideo }, '*');
  }, [frame.ref, isLoaded, playVideo]);
  return (
    <iframe
      {...frame}
      title={label}
      sandbox="allow-scripts allow-popups allow-popups-to-escape-sandbox"
      width={ad.width}
      height={ad.height}
      style={{ display: 'block', border: 0 }}
      onLoad={() => {
        setIsLoaded(true);
        onLoad?.();
      }}
    />
  );
}

const styles = StyleSheet.create({
  fullScreen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'black',
  },
  close: {
    position: 'absolute',
    top: 12,
    right: 12,
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  cross: { color: 'white', fontSize: 18, lineHeight: 24 },
});

({ BannerAd, InterstitialAd }) satisfies AdViews;
