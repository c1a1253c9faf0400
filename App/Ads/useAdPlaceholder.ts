import { useState } from 'react';
import type { AdSize } from '@/Backend/DefaultAdConfig';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';

const PADDING = Metrics.screenWidth <= 375 ? 32 : 28;
const PADDING_WITH_LABEL = 32;

/** Returns the padding above and below an ad. */
export function useAdPadding() {
  const label = useSelector(({ app }) => app.appConfig.advertisementText);
  return { paddingTop: PADDING, paddingBottom: label ? PADDING_WITH_LABEL : PADDING };
}

/** The height of the last ad in each place, with padding, keyed by placement ID. 0 if no ad loaded. */
const heights = new Map<string, number>();

/**
 * Reserves space while an ad loads, so that the content below does not move. Lists remount rows that scroll back
 * into view, so the height of the last ad is stored. With `sizes`, the space fits the tallest ad from the start.
 */
export function useAdPlaceholder(placementId: string, sizes: readonly AdSize[] = []) {
  const [lastHeight, setLastHeight] = useState(heights.get(placementId));
  const { paddingTop, paddingBottom } = useAdPadding();
  const maxHeight = Math.max(0, ...sizes.map(([, height]) => height));
  const expectedHeight = maxHeight && paddingTop + maxHeight + paddingBottom;
  const saveHeight = (height: number) => {
    heights.set(placementId, height);
    setLastHeight(height);
  };
  return {
    minHeight: lastHeight === 0 ? 0 : Math.max(lastHeight ?? 0, expectedHeight),
    setHeight: saveHeight,
    /** Removes the reserved space, also when the row is mounted again. Call it if no ad loads. */
    collapse: () => saveHeight(0),
  };
}
