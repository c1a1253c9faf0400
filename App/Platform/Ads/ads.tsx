import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import MobileAds, {
  AdEventType,
  type AppEvent,
  GAMAdEventType,
  GAMBannerAd,
  GAMInterstitialAd,
  type RequestOptions,
} from 'react-native-google-mobile-ads';
import { isInBackground, onAppStateChange } from '../appState';
import { windowSize } from '../Display/windowSize';
import { useUserGesture } from '../Input/useUserGesture';
import { logError } from '../log';
import { os } from '../os';
import { timeSince } from '../timeSince';
import {
  type AdEvent,
  type AdRequest,
  type AdViews,
  type BannerAdProps,
  type InterstitialAdProps,
  isAction,
} from './adView';

// The first ad starts Google's part; requests wait for it.
MobileAds()
  .initialize()
  .catch((error) => logError('starting the ads', error));

export function BannerAd({ request, sizes, onAdLoaded, onAppEvent, ...props }: BannerAdProps) {
  const names = sizes.filter(([width]) => width > 0).map((size) => size.join('x'));
  const isFluid = names.length === 0;
  const { recordTouch, consumeTouch } = useUserGesture();
  const ad = useRef<GAMBannerAd>(null);
  useEffect(() => onReturnFromRest(() => ad.current?.load()), []);
  return (
    // A fluid ad is as wide as what it stands in.
    <View onTouchEnd={() => recordTouch()} style={isFluid && { width: uprightWidth }}>
      <GAMBannerAd
        ref={ad}
        unitId={request.adUnitId}
        // An empty list would end the app; in a fluid place the ad chooses its height.
        sizes={isFluid ? ['FLUID'] : names}
        requestOptions={optionsOf(request)}
        onAdLoaded={({ width, height }) => onAdLoaded(width, height)}
        onAdFailedToLoad={props.onAdFailedToLoad}
        onAppEvent={(event) => {
          // A script in the ad speaks whenever it likes.
          if (isAction(event) && consumeTouch()) onAppEvent(toAdEvent(event));
        }}
      />
    </View>
  );
}

const uprightWidth = Math.min(windowSize.width, windowSize.height);

/** In milliseconds. */
const LONG_REST = 10 * 60 * 1000;

/** An iPhone takes the memory of an app that rests so long: its ads are white when the reader is back. */
function onReturnFromRest(listener: () => void) {
  if (os !== 'ios') return;
  let leftAt: number | undefined;
  return onAppStateChange((state) => {
    if (state !== 'active') {
      leftAt ??= Date.now();
      return;
    }
    if (leftAt !== undefined && timeSince(leftAt) > LONG_REST) listener();
    leftAt = undefined;
  });
}

export function InterstitialAd({ request, ...props }: InterstitialAdProps) {
  const open = useEffectEvent(() => {
    const ad = GAMInterstitialAd.createForAdRequest(request.adUnitId, optionsOf(request));
    ad.addAdEventListener(AdEventType.LOADED, () => {
      // Google allows none over another app, nor one that meets the reader as he comes back.
      if (isInBackground()) return props.onAdFailedToLoad();
      props.onAdLoaded();
      ad.show().catch(props.onAdFailedToLoad);
    });
    ad.addAdEventListener(AdEventType.OPENED, props.onAdOpened);
    ad.addAdEventListener(AdEventType.ERROR, props.onAdFailedToLoad);
    // The app learns of one touch alone, the one that closes the ad; what lies under it waits for that.
    let wish: AdEvent | undefined;
    ad.addAdEventListener(GAMAdEventType.APP_EVENT, (event) => {
      if (isAction(event)) wish = toAdEvent(event);
    });
    ad.addAdEventListener(AdEventType.CLOSED, () => {
      if (wish) props.onAppEvent(wish);
      props.onAdClosed();
    });
    ad.load();
    return ad;
  });
  useEffect(() => {
    const ad = open();
    return () => ad.destroy();
  }, []);
  return null;
}

const optionsOf = ({ customParams }: AdRequest): RequestOptions => ({
  customTargeting: customParams,
});

const toAdEvent = ({ name, data }: AppEvent): AdEvent => ({ name, info: data });

({ BannerAd, InterstitialAd }) satisfies AdViews;
