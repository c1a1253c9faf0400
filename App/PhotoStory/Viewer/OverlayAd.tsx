/*
 * Shows a banner ad for one slot, with a way to dismiss it. The banner's load callback sets the
 * one piece of state here, and that state adds the button. A press only calls `onClose`, so the
 * parent has to stop rendering the ad to make it disappear.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { BannerAdWithText } from '@/Ads/BannerAdWithText';
import type { AdSlot } from '@/Backend/DefaultAdConfig';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';

/** The ad below the top bar. Its close button appears when the ad has loaded. */
export function OverlayAd({ slot, onClose }: { slot: AdSlot; onClose: () => void }) {
  const t = useTranslate();
  // Goes from false to true once and never back. A new ad needs a new mount, for example through
  // another `key`, or it would show the button before it has loaded.
  const [isLoaded, setLoaded] = useState(false);
  return (
    <View {...testProps('gallery-overlayAd')}>
      <BannerAdWithText {...slot} isPhotoStory skipFallbackAd onAdLoaded={() => setLoaded(true)} />
      {isLoaded && (
        <Button
          label={t('screenReader.close')}
          onPress={onClose}
          hitSlop={10}
          style={styles.close}
          {...testProps('gallery-overlayAd-close-btn')}
        >
          <Image source={Images.icoCloseBar} style={styles.icon} />
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  close: {
    position: 'absolute',
    width: 24,
    height: 24,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: Colors.lightPeach,
    backgroundColor: Colors.white,
  },
  icon: { width: '100%', height: '100%' },
});
