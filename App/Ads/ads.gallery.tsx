/*
 * Holds example elements for the ad components, keyed by a readable name. Most of them render a
 * component directly with a fixed tag and size. The label example first changes the app config
 * through the store, and the full-screen example needs a button, because its ad belongs to the app
 * start.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Text } from 'react-native';
import { AppActions } from '@/Backend/AppRedux';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { useDispatch } from '@/Store/hooks';
import { useTheme } from '@/Themes/ThemeContext';
import { AdListItem } from './AdListItem';
import { BannerAdView } from './BannerAdView';
import { BannerAdWithText } from './BannerAdWithText';
import { SplashAd } from './SplashAd';

/** Adds a label for ads to the app config, so the ads in `children` show it. */
function WithAdLabel({ children }: { children: ReactNode }) {
  const dispatch = useDispatch();
  const t = useTranslate();
  // The label is read from the store and not passed as a prop, so it has to be dispatched. This
  // runs again when the translator changes.
  useEffect(() => {
    const advertisementText = t('screenReader.advertisement');
    dispatch(AppActions.loadAppConfigSuccess({ advertisementText }));
  }, [dispatch, t]);
  return children;
}

function SplashAdDemo() {
  const { theme } = useTheme();
  // The count is also the key of `SplashAd`. An ended splash ad stays ended for as long as it is
  // mounted, so each press must mount a new one. At 0 it is disabled, so nothing loads before the
  // first press.
  const [startCount, setStartCount] = useState(0);
  return (
    <>
      <Button
        label="Start the app"
        style={{ padding: 12 }}
        onPress={() => setStartCount(startCount + 1)}
      >
        <Text style={{ ...theme.style.p1, color: theme.colors.highlight }}>Start the app</Text>
      </Button>
      <SplashAd key={startCount} isEnabled={startCount > 0} />
    </>
  );
}

const rectangle = [[300, 250]] as const;

/**
 * The two list ads need different placement ids, because the height of an ad is stored under its
 * id.
 */
export const ads = {
  'in a list': (
    <WithAdLabel>
      <AdListItem placementId="gallery" adTag="_lrec_1" sizes={rectangle} />
    </WithAdLabel>
  ),
  'in a list, without an ad': (
    <AdListItem placementId="gallery 2" adTag="_lrec_3" sizes={rectangle} />
  ),
  'with a video': (
    <BannerAdView adTag="_liveevent_1" sizes={rectangle} skipFallbackAd isOnScreenCenter />
  ),
  'over a photo story': (
    <BannerAdWithText adTag="_overlayerad_1" sizes={[[320, 100]]} skipFallbackAd isPhotoStory />
  ),
  fallback: <BannerAdWithText adTag="" sizes={[[320, 100]]} />,
  'full screen': <SplashAdDemo />,
};
