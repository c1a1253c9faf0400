import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslate } from '@/I18n/translator';
import { InterstitialAd } from '@/Platform/Ads/ads';
import { getAdTag, requestOf } from './adUnits';
import { useAdLinks } from './useAdLinks';

type Props = {
  adTag: string;
  channelId: string;
  channelName: string;
  /** In milliseconds. An ad that comes later is not shown; without a limit none is too late. */
  timeLimit?: number;
  onShown?(): void;
  /** Called once, whatever happened. The owner then takes this away. */
  onEnd(outcome: 'closed' | 'failed' | 'late'): void;
};

/** Asks for one ad and shows it over the whole app when it is there. */
export function FullScreenAd({ adTag, timeLimit, onShown, onEnd, ...page }: Props) {
  const t = useTranslate();
  const followLink = useAdLinks();
  const [isLoaded, setIsLoaded] = useState(false);
  const hasEnded = useRef(false);
  const end = (outcome: Parameters<typeof onEnd>[0]) => {
    if (hasEnded.current) return;
    hasEnded.current = true;
    onEnd(outcome);
  };
  const giveUp = useEffectEvent(() => end('late'));
  useEffect(() => {
    if (isLoaded || timeLimit === undefined) return;
    const timer = setTimeout(() => giveUp(), timeLimit);
    return () => clearTimeout(timer);
  }, [isLoaded, timeLimit]);
  return (
    <InterstitialAd
      request={requestOf(getAdTag(adTag), page)}
      label={t('screenReader.advertisement')}
      closeLabel={t('close')}
      onAdLoaded={() => setIsLoaded(true)}
      onAdOpened={() => onShown?.()}
      onAdFailedToLoad={() => end('failed')}
      onAdClosed={() => end('closed')}
      onAppEvent={followLink}
    />
  );
}
