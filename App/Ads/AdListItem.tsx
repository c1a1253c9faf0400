import { useState } from 'react';
import { View } from 'react-native';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { BannerAdViewProps } from './BannerAdView';
import { BannerAdWithText } from './BannerAdWithText';
import { useAdPlaceholder } from './useAdPlaceholder';

type Props = Omit<
  BannerAdViewProps,
  'skipFallbackAd' | 'isPhotoStory' | 'width' | 'height' | 'onAdLoaded' | 'onNoAd'
> & {
  /** Unique across all lists. The app stores the height of the ad under this key. */
  placementId: string;
};

const SEPARATOR = 4;

/** An ad between list items. If no ad loads, it takes no space and has no separator. */
export function AdListItem({ placementId, ...ad }: Props) {
  const style = useThemeStyle(styles);
  const [isLoaded, setIsLoaded] = useState(false);
  const { minHeight, setHeight, collapse } = useAdPlaceholder(placementId);
  return (
    <View style={isLoaded ? style.loaded : minHeight > 0 && { minHeight }}>
      <BannerAdWithText
        {...ad}
        skipFallbackAd
        onAdLoaded={(_, height) => {
          setHeight(height + SEPARATOR);
          setIsLoaded(true);
        }}
        onNoAd={collapse}
      />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  loaded: { ...style.listItem.container, paddingVertical: 0, borderBottomWidth: SEPARATOR },
}));
