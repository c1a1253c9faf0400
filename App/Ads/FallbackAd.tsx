import { useEffect, useEffectEvent } from 'react';
import { Image } from 'react-native';
import type { AdSize } from '@/Backend/DefaultAdConfig';
import { Images } from '@/Themes/Images';

const images = new Map(Object.entries(Images.defaultAd));

/** Returns the image of the publisher's own ad with exactly this size, if there is one. */
const getFallbackAd = (width: number, height: number) => images.get(`size${width}x${height}`);

type Props = { size: AdSize; onAdLoaded(width: number, height: number): void };

/** Shows one of the publisher's own ads, if no other ad could be loaded. */
export function FallbackAd({ size: [width, height], onAdLoaded }: Props) {
  const image = getFallbackAd(width, height);
  const reportLoaded = useEffectEvent(onAdLoaded);
  useEffect(() => {
    if (image) reportLoaded(width, height);
  }, [image, width, height]);
  return image && <Image source={image} style={{ width, height, alignSelf: 'center' }} />;
}
