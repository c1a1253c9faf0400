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
import { useUserActivation } from '../Input/useUserActivation';
import { logError } from '../log';
import { millisecondsSince } from '../millisecondsSince';
import { os } from '../os';
import {
  type AdEvent,
  type AdRequest,
  type AdViews,
  type BannerAdProps,
  type InterstitialAdProps,
  isRequestToOpenLink,
} from './adView';

// Initializes the SDK when the first ad component loads. Ad requests wait until the SDK is ready.
MobileAds()
  .initialize()
  .catch((error) => logError('initializing the ads SDK', error));

export function BannerAd({ request, sizes, onAdLoaded, onAppEvent, ...props }: BannerAdProps) {
  const sizeNames = sizes.filter(([width]) => width > 0).map((size) => size.join('x'));
  const isFluid = sizeNames.length === 0;
  const { recordTouch, consumeTouch } = useUserActivation();
  const ad = useRef<GAMBannerAd>(null);
  useEffect(() => onReturnAfterLongBackground(() => ad.current?.load()), []);
  return (
    // A fluid ad takes the width of its parent, so set that width here.
    <View onTouchEnd={() => recordTouch()} style={isFluid && { width: portraitWidth }}>
      <GAMBannerAd
        ref={ad}
        unitId={request.adUnitId}
        // "FLUID" lets the ad choose its own height. An empty list would crash the app.
        sizes={isFluid ? ['FLUID'] : sizeNames}
        requestOptions={getAdRequestOptions(request)}
        onAdLoaded={({ width, height }) => onAdLoaded(width, height)}
        onAdFailedToLoad={props.onAdFailedToLoad}
        onAppEvent={(event) => {
          // Scripts in the ad can send events at any time, so ignore events that don't follow a touch.
          if (isRequestToOpenLink(event) && consumeTouch()) onAppEvent(toAdEvent(event));
        }}
      />
    </View>
  );
}

const portraitWidth = Math.min(windowSize.width, windowSize.height);

/** In milliseconds. */
const LONG_BACKGROUND = 10 * 60 * 1000;

/** iOS: calls `listener` after a long time in the background. The ads are blank then, as iOS has freed their memory. */
function onReturnAfterLongBackground(listener: () => void) {
  if (os !== 'ios') return;
  let leftAt: number | undefined;
  return onAppStateChange((state) => {
    if (state !== 'active') {
      leftAt ??= Date.now();
      return;
    }
    if (leftAt !== undefined && millisecondsSince(leftAt) > LONG_BACKGROUND) listener();
    leftAt = undefined;
  });
}

export function InterstitialAd({ request, ...props }: InterstitialAdProps) {
  const open = useEffectEvent(() => {
    const ad = GAMInterstitialAd.createForAdRequest(request.adUnitId, getAdRequestOptions(request));
    ad.addAdEventListener(AdEventType.LOADED, () => {
      // Google forbids interstitials in the background and when the user returns to the app, so drop the ad.
      if (isInBackground()) return props.onAdFailedToLoad();
      props.onAdLoaded();
      ad.show().catch(props.onAdFailedToLoad);
    });
    ad.addAdEventListener(AdEventType.OPENED, props.onAdOpened);
    ad.addAdEventListener(AdEventType.ERROR, props.onAdFailedToLoad);
    // Wait until the ad closes: the SDK reports no touches here, so a script may have requested the action.
    let requestedAction: AdEvent | undefined;
    ad.addAdEventListener(GAMAdEventType.APP_EVENT, (event) => {
      if (isRequestToOpenLink(event)) requestedAction = toAdEvent(event);
    });
    ad.addAdEventListener(AdEventType.CLOSED, () => {
      if (requestedAction) props.onAppEvent(requestedAction);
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

const getAdRequestOptions = ({ customParams }: AdRequest): RequestOptions => ({
  customTargeting: customParams,
});

const toAdEvent = ({ name, data }: AppEvent): AdEvent => ({ name, info: data });

({ BannerAd, InterstitialAd }) satisfies AdViews;
