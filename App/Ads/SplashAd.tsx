import { useState } from 'react';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { splashAdConfigSelector } from '@/Backend/AppConfigSelectors';
import { InlineLoadingOverlay } from '@/Components/Loading/InlineLoadingOverlay';
import { LoadingOverlay } from '@/Components/Loading/LoadingOverlay';
import { os } from '@/Platform/os';
import { useStore } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { FullScreenAd } from './FullScreenAd';

const trackSplashAd = (action: string) => Tracker.trackEvent(EVT_CATEGORY.ADVERTISEMENT, action);

/** Shows a full-screen ad at app start, while `isEnabled` is true. */
export const SplashAd = ({ isEnabled }: { isEnabled: boolean }) => isEnabled && <AppStartAd />;

const getSplashAdSettings = (state: StoreState) => ({
  adTag: state.app.adConfig.SPLASH?.adTag,
  ...splashAdConfigSelector(state),
});

function AppStartAd() {
  const { getState } = useStore();
  // Read the settings only once: if they changed later, the app would request a second ad.
  const [{ adTag, enableLoadingSpinner, loadingSpinnerTime }] = useState(() =>
    getSplashAdSettings(getState()),
  );
  const [hasEnded, setHasEnded] = useState(false);
  if (hasEnded || !adTag) return null;
  return (
    <>
      {os === 'ios' ? (
        // Show the spinner without a modal: iOS can't dismiss a modal while an ad covers it.
        enableLoadingSpinner && <InlineLoadingOverlay opacity={0.5} />
      ) : (
        <LoadingOverlay isShown={enableLoadingSpinner} opacity={0.5} />
      )}
      <FullScreenAd
        adTag={adTag}
        channelId="app_open"
        channelName="app_open"
        timeout={enableLoadingSpinner ? loadingSpinnerTime : undefined}
        onShown={() => trackSplashAd(EVT_ACTION.SPLASH_SHOW_SUCCESS)}
        onEnd={(outcome) => {
          setHasEnded(true);
          if (outcome === 'timeout') trackSplashAd(EVT_ACTION.SPLASH_TIMEOUT);
          if (outcome === 'failed') trackSplashAd(EVT_ACTION.SPLASH_FAILED);
        }}
      />
    </>
  );
}
