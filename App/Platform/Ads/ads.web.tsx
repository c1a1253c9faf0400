/*
 * Fetches an ad as JSON from the ad server and shows its HTML in an iframe. Both components get
 * the ad from `useFetchedAd` and render nothing until it arrives, then pass it to `AdIframe`,
 * which forwards a message from the ad only if it is an action that follows a touch. A banner
 * reports that it has loaded once its iframe has, but an interstitial does so as soon as the
 * fetched ad is there.
 */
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
  isRequestToOpenLink,
} from './adView';

export function BannerAd({ request, sizes, playVideo, onAdLoaded, ...props }: BannerAdProps) {
  const ad = useFetchedAd(request, sizes, props.onAdFailedToLoad);
  return (
    ad && (
      <AdIframe
        ad={ad}
        label={props.label}
        playVideo={playVideo}
        onLoad={() => onAdLoaded(ad.width, ad.height)}
        onAppEvent={props.onAppEvent}
      />
    )
  );
}

/**
 * `onAdClosed` doesn't hide the ad by itself: the modal stays until the parent unmounts this
 * component.
 */
export function InterstitialAd({ request, onAdClosed, ...props }: InterstitialAdProps) {
  const ad = useFetchedAd(request, [[windowSize.width, windowSize.height]], props.onAdFailedToLoad);
  // Effect events read the latest props, so the effect below can depend on `ad` alone and doesn't
  // report the same ad as opened again when a callback changes.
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
      // True marks the press as handled, so that older back handlers don't run as well.
      return true;
    });
  }, [ad]);

  if (!ad) return null;
  return (
    <Modal>
      <View style={styles.fullScreen}>
        <AdIframe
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

type FetchedAd = { width: number; height: number; html: string };

/** Requests an ad from the ad server and returns it, or `undefined` until it has loaded. */
function useFetchedAd(request: AdRequest, sizes: BannerAdProps['sizes'], onFailed: () => void) {
  const [ad, setAd] = useState<FetchedAd>();
  const fail = useEffectEvent(onFailed);
  // The effect depends on this string, not on the request object, so a new but equal object
  // doesn't fetch another ad.
  const url = getAdUrl(request, sizes);
  useEffect(() => {
    const abortController = new AbortController();
    fetchAd(url, abortController.signal).then(setAd, () => {
      // Aborting also rejects the fetch. Without this check, unmounting or a new URL would be
      // reported as a failed ad.
      if (!abortController.signal.aborted) fail();
    });
    return () => abortController.abort();
  }, [url]);
  return ad;
}

async function fetchAd(url: string, signal: AbortSignal): Promise<FetchedAd> {
  const response = await fetch(url, { signal });
  // Other success codes count as failures too, such as 204, which has no body to parse.
  if (response.status !== 200) throw new Error(`No ad: ${response.status}`);
  return response.json();
}

function getAdUrl({ server, adUnitId, customParams }: AdRequest, sizes: BannerAdProps['sizes']) {
  // For the sizes 300x250 and 320x50 and the parameter `a` with the value "b c", the query is
  // `size=300x250%7C320x50&a=b%20c`.
  const query = Object.entries({
    size: sizes.map((size) => size.join('x')).join('|'),
    ...customParams,
  }).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  return `${server}${adUnitId}?${query.join('&')}`;
}

type AdIframeProps = Pick<BannerAdProps, 'label' | 'playVideo' | 'onAppEvent'> & {
  ad: FetchedAd;
  onLoad?(): void;
};

/** Shows the ad's HTML in a sandboxed iframe. Its scripts can open windows and send messages to the app. */
function AdIframe({ ad, label, playVideo, onLoad, onAppEvent }: AdIframeProps) {
  const [isLoaded, setIsLoaded] = useState(false);
  // Scripts in the ad can send messages at any time, so ignore messages that don't follow a touch.
  const frame = useIframe(ad.html, (data, consumeTouch) => {
    // `Object` turns null and undefined into an empty object, which can be destructured without an
    // error. The name is checked before `consumeTouch`, so other messages don't use up the touch.
    const event: AdEvent = Object(data);
    if (isRequestToOpenLink(event) && consumeTouch()) onAppEvent(event);
  });
  useEffect(() => {
    // Sent once the iframe has loaded and again whenever `playVideo` changes. The target is "*"
    // because a sandbox without `allow-same-origin` gives the frame an opaque origin, which can't
    // be named here.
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
