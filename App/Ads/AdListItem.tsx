import { useState } from 'react';
import { View } from 'react-native';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { BannerAdViewProps } from './BannerAdView';
import { BannerAdWithText } from './BannerAdWithText';

/** An ad between the entries of a list. Without an ad there is no gap and no line. */
export function AdListItem(
  ad: Omit<BannerAdViewProps, 'skipFallbackAd' | 'isPhotoStory' | 'onAdLoaded'>,
) {
  const style = useThemeStyle(styles);
  const [isLoaded, setIsLoaded] = useState(false);
  return (
    <View style={isLoaded && style.loaded}>
      <BannerAdWithText {...ad} skipFallbackAd onAdLoaded={() => setIsLoaded(true)} />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  loaded: { ...style.listItem.container, paddingVertical: 0, borderBottomWidth: 4 },
}));
