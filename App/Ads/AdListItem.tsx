import { useState } from 'react';
import { View } from 'react-native';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { useAdRoom } from './adRoom';
import type { BannerAdViewProps } from './BannerAdView';
import { BannerAdWithText } from './BannerAdWithText';

type Props = Omit<
  BannerAdViewProps,
  'skipFallbackAd' | 'isPhotoStory' | 'width' | 'height' | 'onAdLoaded' | 'onNoAd'
> & {
  /** Names this place among all ads of all lists. */
  place: string;
};

const SEPARATOR = 4;

/** An ad between the entries of a list. Without an ad there is neither gap nor line. */
export function AdListItem({ place, ...ad }: Props) {
  const style = useThemeStyle(styles);
  const [isLoaded, setIsLoaded] = useState(false);
  const { minHeight, fill, close } = useAdRoom(place);
  return (
    <View style={isLoaded ? style.loaded : minHeight > 0 && { minHeight }}>
      <BannerAdWithText
        {...ad}
        skipFallbackAd
        onAdLoaded={(_, height) => {
          fill(height + SEPARATOR);
          setIsLoaded(true);
        }}
        onNoAd={close}
      />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  loaded: { ...style.listItem.container, paddingVertical: 0, borderBottomWidth: SEPARATOR },
}));
