import { useState } from 'react';
import { Text, View } from 'react-native';
import { useSelector } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { BannerAdView, type BannerAdViewProps } from './BannerAdView';

const PADDING = Metrics.screenWidth <= 375 ? 32 : 28;
const PADDING_WITH_LABEL = 32;

/** An ad with room around it and, where the publisher wants one, a label below. */
export function BannerAdWithText({ onAdLoaded, ...ad }: BannerAdViewProps) {
  const style = useThemeStyle(styles);
  const label = useSelector(({ app }) => app.appConfig.advertisementText);
  const [isLoaded, setIsLoaded] = useState(false);
  const paddingBottom = label ? PADDING_WITH_LABEL : PADDING;
  const { isPhotoStory } = ad;
  return (
    <View style={isLoaded && [style.box, { paddingBottom }, isPhotoStory && style.boxOnBlack]}>
      <BannerAdView
        {...ad}
        onAdLoaded={(width, height) => {
          setIsLoaded(true);
          onAdLoaded?.(width, PADDING + height + paddingBottom);
        }}
      />
      {isLoaded && !!label && (
        <Text style={[style.label, isPhotoStory && style.labelOnBlack]}>{label}</Text>
      )}
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors, style, getValue }) => ({
  box: {
    paddingTop: PADDING,
    backgroundColor: getValue({ light: colors.background, dark: colors.foreground2 }),
  },
  boxOnBlack: { backgroundColor: Colors.photoStory.backgroundColor },
  label: { ...style.p3Dim, position: 'absolute', bottom: 8, alignSelf: 'center' },
  labelOnBlack: { color: Colors.photoStory.color },
}));
