/*
 * Shows ads in the browser by asking an ad server for a page of HTML and running it in a sandboxed
 * iframe. Both components render nothing until useServedAd has brought the ad; then AdFrame holds
 * the page and listens to it. Two kinds of message come out of the frame: the password, which
 * touchTeller's script sends at a real touch, and the ad's own events, which pass through
 * useTouchedAd on their way to onAppEvent.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Modal, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { AdEvent, AdRequest, AdViews, BannerAdProps, InterstitialAdProps } from './adView';
import { onBackButton } from './backButton';
import { useTouchedAd } from './touchedAd';
import { randomUUID } from './uuid';
import { windowSize } from './window';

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
  // Loaded and opened are told together once the server has answered; nobody waits here for the
  // frame to load.
  const open = useEffectEvent(() => {
    props.onAdLoaded();
    props.onAdOpened();
  });
  // The back handler is registered once for each ad, yet calls the newest onAdClosed.
  const close = useEffectEvent(onAdClosed);
  useEffect(() => {
    if (!ad) return;
    open();
    // True marks the press as handled, so that it doesn't also reach what lies under the ad.
    return onBackButton(() => {
      close();
      return true;
    });
  }, [ad]);

  if (!ad) return null;
  return (
    <Modal onRequestClose={onAdClosed}>
      <View style={styles.fullScreen}>
        <AdFrame
          ad={ad}
          label={props.label}
          playVideo
          onAppEvent={(event) => {
            props.onAppEvent(event);
            // What the tap has opened lies under the ad.
            if (event.name === 'action') onAdClosed();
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

/**
 * The size is in CSS pixels: it sets the frame's size and is what a banner reports to onAdLoaded.
 */
type ServedAd = { width: number; height: number; html: string };

/** The ad that the server has for this place, once it has come. */
function useServedAd(request: AdRequest, sizes: BannerAdProps['sizes'], onFailed: () => void) {
  const [ad, setAd] = useState<ServedAd>();
  const fail = useEffectEvent(onFailed);
  // A string as the dependency: a new request object with the same content doesn't ask again.
  // After a change the old ad stays until the new one is here.
  const address = addressOf(request, sizes);
  useEffect(() => {
    const asking = new AbortController();
    fetchAd(address, asking.signal).then(setAd, () => {
      // Aborting makes fetch reject too, and that is no failure to report.
      if (!asking.signal.aborted) fail();
    });
    return () => asking.abort();
  }, [address]);
  return ad;
}

async function fetchAd(address: string, signal: AbortSignal): Promise<ServedAd> {
  const answer = await fetch(address, { signal });
  // A 204 also ends here, before json() would stumble over its empty body.
  if (answer.status !== 200) throw new Error(`no ad: ${answer.status}`);
  return answer.json();
}

/**
 * Sizes of 300 by 250 and 320 by 50 become size=300x250%7C320x50. The unit ID follows the server
 * directly and brings its own slash, as "/1/a" does. Values are encoded, names go in as they are.
 */
function addressOf({ server, adUnitId, customParams }: AdRequest, sizes: BannerAdProps['sizes']) {
  const query = Object.entries({
    size: sizes.map((size) => size.join('x')).join('|'),
    ...customParams,
  }).map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`);
  return `${server}${adUnitId}?${query.join('&')}`;
}

type FrameProps = Pick<BannerAdProps, 'label' | 'playVideo' | 'onAppEvent'> & {
  ad: ServedAd;
  onLoad?(): void;
};

/** A stranger's page, in a frame that lets it run, open new windows and speak to the app. */
function AdFrame({ ad, label, playVideo, onLoad, onAppEvent }: FrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [isLoaded, setIsLoaded] = useState(false);
  // Made once and kept: another password would change srcDoc and load the ad anew.
  const [password] = useState(randomUUID);
  const { touch, hear } = useTouchedAd(onAppEvent);
  const take = useEffectEvent(({ source, data }: MessageEvent<unknown>) => {
    // Other frames and windows can post to this window as well.
    if (source !== frame.current?.contentWindow) return;
    // Object() turns null or undefined into an empty object, so reading a name from it can't
    // throw.
    if (data === password) touch();
    else hear(Object(data) as AdEvent);
  });
  useEffect(() => {
    const listen = (message: MessageEvent) => take(message);
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, []);
  // The page can't listen before it has loaded, and hears of each later change. The target has to
  // be "*", because a sandbox without allow-same-origin gives the page an opaque origin, which no
  // address matches.
  useEffect(() => {
    if (isLoaded) frame.current?.contentWindow?.postMessage({ playVideo }, '*');
  }, [isLoaded, playVideo]);
  return (
    <iframe
      ref={frame}
      title={label}
      sandbox="allow-scripts allow-popups allow-popups-to-escape-sandbox"
      srcDoc={touchTeller(password) + ad.html}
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

/**
 * Tells the app of touches, which stay in the frame. It runs before the ad's own scripts and is gone when
 * they start: they learn no password and can play no touch.
 */
const touchTeller = (password: string) => `<!doctype html><script>{
const tell = parent.postMessage.bind(parent, "${password}", "*");
for (const type of ["pointerup", "click"])
  addEventListener(type, ({ isTrusted }) => { if (isTrusted) tell() }, true);
document.currentScript.remove();
}</script>`;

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
