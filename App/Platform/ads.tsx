import { useEffect, useEffectEvent } from 'react';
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

export function BannerAd({ request, sizes, onAdLoaded, onAppEvent, ...props }: BannerAdProps) {
  const names = sizes.filter(([width]) => width > 0).map((size) => size.join('x'));
  return (
    <GAMBannerAd
      unitId={request.adUnitId}
      // An empty list would end the app; in a fluid place the ad chooses its height.
      sizes={names.length > 0 ? names : ['FLUID']}
      requestOptions={optionsOf(request)}
      onAdLoaded={({ width, height }) => onAdLoaded(width, height)}
      onAdFailedToLoad={props.onAdFailedToLoad}
      onAppEvent={(event) => onAppEvent(toAdEvent(event))}
    />
  );
}

export function InterstitialAd({ request, ...props }: InterstitialAdProps) {
  const open = useEffectEvent(() => {
    const ad = GAMInterstitialAd.createForAdRequest(request.adUnitId, optionsOf(request));
    ad.addAdEventListener(AdEventType.LOADED, () => {
      props.onAdLoaded();
      ad.show().catch(props.onAdFailedToLoad);
    });
    ad.addAdEventListener(AdEventType.OPENED, props.onAdOpened);
    ad.addAdEventListener(AdEventType.CLOSED, props.onAdClosed);
    ad.addAdEventListener(AdEventType.ERROR, props.onAdFailedToLoad);
    ad.addAdEventListener(GAMAdEventType.APP_EVENT, (event) => props.onAppEvent(toAdEvent(event)));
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
