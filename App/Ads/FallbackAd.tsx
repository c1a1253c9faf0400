import { useEffect, useEffectEvent } from 'react';
import { Image } from 'react-native';
import type { AdSize } from '@/Backend/DefaultAdConfig';
import { Images } from '@/Themes/Images';

const pictures = new Map(Object.entries(Images.defaultAd));

/** The publisher's own ad of exactly that size. */
const getFallbackAd = (width: number, height: number) => pictures.get(`size${width}x${height}`);

type Props = { size: AdSize; onAdLoaded(width: number, height: number): void };

/** Fills a place for which no ad came. */
export function FallbackAd({ size: [width, height], onAdLoaded }: Props) {
  const picture = getFallbackAd(width, height);
  const tell = useEffectEvent(onAdLoaded);
  useEffect(() => {
    if (picture) tell(width, height);
  }, [picture, width, height]);
  return picture && <Image source={picture} style={{ width, height, alignSelf: 'center' }} />;
}
