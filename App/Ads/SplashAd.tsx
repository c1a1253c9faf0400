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

const track = (action: string) => Tracker.trackEvent(EVT_CATEGORY.ADVERTISEMENT, action);

/**
 * The ad over the whole app when it starts. It is asked for when `isWanted` turns true, and given up
 * when that turns false or the ad takes too long.
 */
export const SplashAd = ({ isEnabled }: { isEnabled: boolean }) => isEnabled && <AdOfStart />;

const settingsOf = (state: StoreState) => ({
  adTag: state.app.adConfig.SPLASH?.adTag,
  ...splashAdConfigSelector(state),
});

function AdOfStart() {
  const { getState } = useStore();
  // The start also loads new settings. They are for the next one: here they would ask a second time.
  const [{ adTag, enableLoadingSpinner, loadingSpinnerTime }] = useState(() =>
    settingsOf(getState()),
  );
  const [isOver, setIsOver] = useState(false);
  if (isOver || !adTag) return null;
  return (
    <>
      {os === 'ios' ? (
        // The ad comes to lie over it, and a link may end both.
        enableLoadingSpinner && <InlineLoadingOverlay opacity={0.5} />
      ) : (
        <LoadingOverlay isShown={enableLoadingSpinner} opacity={0.5} />
      )}
      <FullScreenAd
        adTag={adTag}
        channelId="app_open"
        channelName="app_open"
        timeLimit={enableLoadingSpinner ? loadingSpinnerTime : undefined}
        onShown={() => track(EVT_ACTION.SPLASH_SHOW_SUCCESS)}
        onEnd={(outcome) => {
          setIsOver(true);
          if (outcome === 'late') track(EVT_ACTION.SPLASH_TIMEOUT);
          if (outcome === 'failed') track(EVT_ACTION.SPLASH_FAILED);
        }}
      />
    </>
  );
}
