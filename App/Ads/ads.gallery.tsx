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

/** The publisher decides whether ads are labelled. */
function Labelled({ children }: { children: ReactNode }) {
  const dispatch = useDispatch();
  const t = useTranslate();
  useEffect(() => {
    const advertisementText = t('screenReader.advertisement');
    dispatch(AppActions.loadAppConfigSuccess({ advertisementText }));
  }, [dispatch, t]);
  return children;
}

function OpenSplashAd() {
  const { theme } = useTheme();
  const [run, setRun] = useState(0);
  return (
    <>
      <Button label="Start the app" style={{ padding: 12 }} onPress={() => setRun(run + 1)}>
        <Text style={{ ...theme.style.p1, color: theme.colors.highlight }}>Start the app</Text>
      </Button>
      <SplashAd key={run} isEnabled={run > 0} />
    </>
  );
}

const rectangle = [[300, 250]] as const;

export const ads = {
  'in a list': (
    <Labelled>
      <AdListItem placementId="gallery" adTag="_lrec_1" sizes={rectangle} />
    </Labelled>
  ),
  'in a list, without an ad': (
    <AdListItem placementId="gallery 2" adTag="_lrec_3" sizes={rectangle} />
  ),
  'with a film': (
    <BannerAdView adTag="_liveevent_1" sizes={rectangle} skipFallbackAd isOnScreenCenter />
  ),
  'over a photo story': (
    <BannerAdWithText adTag="_overlayerad_1" sizes={[[320, 100]]} skipFallbackAd isPhotoStory />
  ),
  'of the house': <BannerAdWithText adTag="" sizes={[[320, 100]]} />,
  'over the whole app': <OpenSplashAd />,
};
