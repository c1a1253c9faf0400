import { useEffect, useState } from 'react';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { splashAdConfigSelector } from '@/Backend/AppConfigSelectors';
import { LoadingOverlay } from '@/Components/Loading/LoadingOverlay';
import { useSelector } from '@/Store/hooks';
import { FullScreenAd } from './FullScreenAd';

const track = (action: string) => Tracker.trackEvent(EVT_CATEGORY.ADVERTISEMENT, action);

/**
 * The ad over the whole app when it starts. It is asked for when `isWanted` turns true, and given up
 * when that turns false or the ad takes too long.
 */
export function SplashAd({ isWanted }: { isWanted: boolean }) {
  const adTag = useSelector(({ app }) => app.adConfig.SPLASH?.adTag);
  const { enableLoadingSpinner, loadingSpinnerTime } = useSelector(splashAdConfigSelector);
  const [isOver, setIsOver] = useState(false);
  const isOpen = isWanted && !isOver && !!adTag;
  useEffect(() => {
    if (isOpen) track(EVT_ACTION.SPLASH_REQUEST);
  }, [isOpen]);
  if (!isOpen) return null;
  return (
    <>
      <LoadingOverlay isShown={enableLoadingSpinner} backgroundOpacity={0.5} />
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
