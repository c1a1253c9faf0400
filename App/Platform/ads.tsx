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
import type { AdEvent, AdRequest, AdViews, BannerAdProps, InterstitialAdProps } from './adView';
import { logError } from './log';

// The first ad starts Google's part; requests wait for it.
MobileAds()
  .initialize()
  .catch((error) => logError('starting the ads', error));

/** In milliseconds. What an ad says so soon after a touch is the answer to it, not a script's own idea. */
const TOUCH_LASTS = 1000;

export function BannerAd({ request, sizes, onAdLoaded, onAppEvent, ...props }: BannerAdProps) {
  const names = sizes.filter(([width]) => width > 0).map((size) => size.join('x'));
  const touchedAt = useRef(Number.NEGATIVE_INFINITY);
  return (
    <View
      onTouchEnd={() => {
        touchedAt.current = Date.now();
      }}
    >
      <GAMBannerAd
        unitId={request.adUnitId}
        // An empty list would end the app; in a fluid place the ad chooses its height.
        sizes={names.length > 0 ? names : ['FLUID']}
        requestOptions={optionsOf(request)}
        onAdLoaded={({ width, height }) => onAdLoaded(width, height)}
        onAdFailedToLoad={props.onAdFailedToLoad}
        onAppEvent={(event) => {
          if (Date.now() - touchedAt.current < TOUCH_LASTS) onAppEvent(toAdEvent(event));
        }}
      />
    </View>
  );
}

export function InterstitialAd({ request, ...props }: InterstitialAdProps) {
  const open = useEffectEvent(() => {
    const ad = GAMInterstitialAd.createForAdRequest(request.adUnitId, optionsOf(request));
    ad.addAdEventListener(AdEventType.LOADED, () => {
      props.onAdLoaded();
      ad.show().catch(props.onAdFailedToLoad);
    });
    let isOpen = false;
    ad.addAdEventListener(AdEventType.OPENED, () => {
      isOpen = true;
      props.onAdOpened();
    });
    ad.addAdEventListener(AdEventType.CLOSED, props.onAdClosed);
    ad.addAdEventListener(AdEventType.ERROR, props.onAdFailedToLoad);
    // Its touches stay with the system. An ad that nobody sees yet has surely had none.
    ad.addAdEventListener(GAMAdEventType.APP_EVENT, (event) => {
      if (isOpen) props.onAppEvent(toAdEvent(event));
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
  customTargeting: Object.fromEntries(
    Object.entries(customParams).map(([name, value]) => [
      name,
      typeof value === 'string' ? value : [...value],
    ]),
  ),
});

const toAdEvent = ({ name, data }: AppEvent): AdEvent => ({ name, info: data });

({ BannerAd, InterstitialAd }) satisfies AdViews;
