import { useState } from 'react';
import { View } from 'react-native';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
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

/**
 * The room that each place took last. Lists build a row anew when it comes back into sight; without
 * its room they would jump until its ad is there again.
 */
const heights = new Map<string, number>();

/** An ad between the entries of a list. Without an ad there is neither gap nor line. */
export function AdListItem({ place, ...ad }: Props) {
  const style = useThemeStyle(styles);
  const [isLoaded, setIsLoaded] = useState(false);
  const [minHeight, setMinHeight] = useState(heights.get(place));
  return (
    <View style={isLoaded ? style.loaded : minHeight !== undefined && { minHeight }}>
      <BannerAdWithText
        {...ad}
        skipFallbackAd
        onAdLoaded={(_, height) => {
          heights.set(place, height + SEPARATOR);
          setIsLoaded(true);
        }}
        onNoAd={() => {
          heights.delete(place);
          setMinHeight(undefined);
        }}
      />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  loaded: { ...style.listItem.container, paddingVertical: 0, borderBottomWidth: SEPARATOR },
}));
