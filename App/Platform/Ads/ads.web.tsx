import { useEffect, useEffectEvent, useState } from 'react';
import { Modal, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { windowSize } from '../Display/windowSize';
import { onBackButton } from '../Input/backButton';
import { useIframe } from '../WebPage/useIframe.web';
import {
  type AdEvent,
  type AdRequest,
  type AdViews,
  type BannerAdProps,
  type InterstitialAdProps,
  isActionEvent,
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
            // Close the ad, otherwise it would cover the screen that the tap has opened.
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

/** The ad that the server returned, or `undefined` until it has loaded. */
function useServedAd(request: AdRequest, sizes: BannerAdProps['sizes'], onFailed: () => void) {
  const [ad, setAd] = useState<ServedAd>();
  const fail = useEffectEvent(onFailed);
  const url = getAdUrl(request, sizes);
  useEffect(() => {
    const abortController = new AbortController();
    fetchAd(url, abortController.signal).then(setAd, () => {
      if (!abortController.signal.aborted) fail();
    });
    return () => abortController.abort();
  }, [url]);
  return ad;
}

async function fetchAd(url: string, signal: AbortSignal): Promise<ServedAd> {
  const response = await fetch(url, { signal });
  if (response.status !== 200) throw new Error(`No ad: ${response.status}`);
  return response.json();
}

function getAdUrl({ server, adUnitId, customParams }: AdRequest, sizes: BannerAdProps['sizes']) {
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

/** Third-party HTML in a sandboxed iframe: it may run scripts, open windows and send messages to the app. */
function AdFrame({ ad, label, playVideo, onLoad, onAppEvent }: FrameProps) {
  const [isLoaded, setIsLoaded] = useState(false);
  // Scripts in the ad can send messages at any time, so ignore messages that don't follow a touch.
  const frame = useIframe(ad.html, (data, consumeTouch) => {
    const event: AdEvent = Object(data);
    if (isActionEvent(event) && consumeTouch()) onAppEvent(event);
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
