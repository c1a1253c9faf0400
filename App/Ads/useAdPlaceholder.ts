import { useState } from 'react';
import type { AdSize } from '@/Backend/DefaultAdConfig';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';

const PADDING = Metrics.screenWidth <= 375 ? 32 : 28;
const PADDING_WITH_LABEL = 32;

/** Returns the padding above and below an ad. */
export function usePaddingAroundAd() {
  const label = useSelector(({ app }) => app.appConfig.advertisementText);
  return { paddingTop: PADDING, paddingBottom: label ? PADDING_WITH_LABEL : PADDING };
}

/** Heights of the last ads, including padding. Keys: placement IDs. 0 means that no ad has loaded. */
const heights = new Map<string, number>();

/** Reserves space for an ad, so the content below doesn't move when the ad loads. */
export function useAdPlaceholder(placementId: string, sizes: readonly AdSize[] = []) {
  const [lastHeight, setLastHeight] = useState(heights.get(placementId));
  const { paddingTop, paddingBottom } = usePaddingAroundAd();
  const maxHeight = Math.max(0, ...sizes.map(([, height]) => height));
  const expectedHeight = maxHeight && paddingTop + maxHeight + paddingBottom;
  const saveHeight = (height: number) => {
    heights.set(placementId, height);
    setLastHeight(height);
  };
  return {
    minHeight: lastHeight === 0 ? 0 : Math.max(lastHeight ?? 0, expectedHeight),
    setHeight: saveHeight,
    /** Removes the reserved space for good, for example because no ad has loaded. */
    collapse: () => saveHeight(0),
  };
}
