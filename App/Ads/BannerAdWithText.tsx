/*
 * Puts a banner ad in a box whose padding, background and label appear only after loading, so a
 * failed ad leaves no gap. `BannerAdView` does the loading, and its `onAdLoaded` is intercepted
 * here to switch the box on before the caller hears about it.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { useSelector } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { BannerAdView, type BannerAdViewProps } from './BannerAdView';
import { usePaddingAroundAd } from './useAdPlaceholder';

/** Shows a banner ad with padding. If the app config has a label for ads, shows the label below the ad. */
export function BannerAdWithText({ onAdLoaded, ...ad }: BannerAdViewProps) {
  const style = useThemeStyle(styles);
  const label = useSelector(({ app }) => app.appConfig.advertisementText);
  const [isLoaded, setIsLoaded] = useState(false);
  const padding = usePaddingAroundAd();
  const { isPhotoStory } = ad;
  return (
    <View style={isLoaded && [style.box, padding, isPhotoStory && style.photoStoryBox]}>
      <BannerAdView
        {...ad}
        onAdLoaded={(width, height) => {
          setIsLoaded(true);
          // Callers reserve room for the whole box, so the padding counts too: with 60 of padding
          // in total, an ad of 250 is reported as 310.
          onAdLoaded?.(width, padding.paddingTop + height + padding.paddingBottom);
        }}
      />
      {isLoaded && !!label && (
        <Text style={[style.label, isPhotoStory && style.photoStoryLabel]}>{label}</Text>
      )}
    </View>
  );
}

/**
 * The label is positioned absolutely over the box, so the reported height is right with or without
 * it.
 */
const styles = StyleFactory.createStyle(({ colors, style, getValue }) => ({
  box: {
    backgroundColor: getValue({ light: colors.background, dark: colors.foreground2 }),
  },
  photoStoryBox: { backgroundColor: Colors.photoStory.backgroundColor },
  label: { ...style.p3Dim, position: 'absolute', bottom: 8, alignSelf: 'center' },
  photoStoryLabel: { color: Colors.photoStory.color },
}));
