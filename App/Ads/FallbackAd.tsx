import { useEffect, useEffectEvent } from 'react';
import { Image } from 'react-native';
import type { AdSize } from '@/Backend/DefaultAdConfig';
import { Images } from '@/Themes/Images';

const images = new Map(Object.entries(Images.defaultAd));

/** Returns the publisher's own ad of exactly this size. */
const getFallbackAd = (width: number, height: number) => images.get(`size${width}x${height}`);

type Props = { size: AdSize; onAdLoaded(width: number, height: number): void };

/** Replaces an ad that has not loaded. */
export function FallbackAd({ size: [width, height], onAdLoaded }: Props) {
  const image = getFallbackAd(width, height);
  const reportLoaded = useEffectEvent(onAdLoaded);
  useEffect(() => {
    if (image) reportLoaded(width, height);
  }, [image, width, height]);
  return image && <Image source={image} style={{ width, height, alignSelf: 'center' }} />;
}
