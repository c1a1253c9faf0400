import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import MobileAds, {
  AdEventType,
  type AppEvent,
  GAMAdEventType,
  GAMBannerAd,
  GAMInterstitialAd,
  type RequestOptions,
} from 'react-native-google-mobile-ads';
import {
  type AdEvent,
  type AdRequest,
  type AdViews,
  type BannerAdProps,
  type InterstitialAdProps,
  isAction,
} from './adView';
import { logError } from './log';
import { useTouch } from './useTouch';

// The first ad starts Google's part; requests wait for it.
MobileAds()
  .initialize()
  .catch((error) => logError('starting the ads', error));

export function BannerAd({ request, sizes, onAdLoaded, onAppEvent, ...props }: BannerAdProps) {
  const names = sizes.filter(([width]) => width > 0).map((size) => size.join('x'));
  const { touch, takeTouch } = useTouch();
  return (
    <View onTouchEnd={() => touch()}>
      <GAMBannerAd
        unitId={request.adUnitId}
        // An empty list would end the app; in a fluid place the ad chooses its height.
        sizes={names.length > 0 ? names : ['FLUID']}
        requestOptions={optionsOf(request)}
        onAdLoaded={({ width, height }) => onAdLoaded(width, height)}
        onAdFailedToLoad={props.onAdFailedToLoad}
        onAppEvent={(event) => {
          // A script in the ad speaks whenever it likes.
          if (isAction(event) && takeTouch()) onAppEvent(toAdEvent(event));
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
