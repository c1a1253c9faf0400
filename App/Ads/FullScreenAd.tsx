import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslate } from '@/I18n/translator';
import { InterstitialAd } from '@/Platform/Ads/ads';
import { createAdRequest, getAdTag } from './adUnits';
import { useOpenAdLink } from './useOpenAdLink';

type Props = {
  adTag: string;
  channelId: string;
  channelName: string;
  /** In milliseconds. An ad that loads later is not shown. */
  timeout?: number;
  onShown?(): void;
  /** Called once, when the user closes the ad or the ad can't be shown. The parent must then unmount this component. */
  onEnd(outcome: 'closed' | 'failed' | 'timeout'): void;
};

/** Loads an ad and shows it on top of the whole app. */
export function FullScreenAd({ adTag, timeout, onShown, onEnd, ...page }: Props) {
  const t = useTranslate();
  const openAdLink = useOpenAdLink();
  const [isLoaded, setIsLoaded] = useState(false);
  const hasEnded = useRef(false);
  const end = (outcome: Parameters<typeof onEnd>[0]) => {
    if (hasEnded.current) return;
    hasEnded.current = true;
    onEnd(outcome);
  };
  const onTimeout = useEffectEvent(() => end('timeout'));
  useEffect(() => {
    if (isLoaded || timeout === undefined) return;
    const timer = setTimeout(() => onTimeout(), timeout);
    return () => clearTimeout(timer);
  }, [isLoaded, timeout]);
  return (
    <InterstitialAd
      request={createAdRequest(getAdTag(adTag), page)}
      label={t('screenReader.advertisement')}
      closeLabel={t('close')}
      onAdLoaded={() => setIsLoaded(true)}
      onAdOpened={() => onShown?.()}
      onAdFailedToLoad={() => end('failed')}
      onAdClosed={() => end('closed')}
      onAppEvent={openAdLink}
    />
  );
}
