import { useState } from 'react';
import type { AdSize } from '@/Backend/DefaultAdConfig';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';

const PADDING = Metrics.screenWidth <= 375 ? 32 : 28;
const PADDING_WITH_LABEL = 32;

/** What stays free above and below an ad. */
export function useAdPadding() {
  const label = useSelector(({ app }) => app.appConfig.advertisementText);
  return { paddingTop: PADDING, paddingBottom: label ? PADDING_WITH_LABEL : PADDING };
}

/** The height that each place took last, ad and padding; 0 where none came. */
const heights = new Map<string, number>();

/**
 * Keeps the room of an ad until it is there. Rows are built anew when they come back into sight; without
 * their room all that stands below would jump twice. Where the `sizes` that may come are named, there is
 * room for the tallest from the start, whichever comes.
 */
export function useAdPlaceholder(place: string, sizes: readonly AdSize[] = []) {
  const [last, setLast] = useState(heights.get(place));
  const { paddingTop, paddingBottom } = useAdPadding();
  const tallest = Math.max(0, ...sizes.map(([, height]) => height));
  const expected = tallest && paddingTop + tallest + paddingBottom;
  const keep = (height: number) => {
    heights.set(place, height);
    setLast(height);
  };
  return {
    minHeight: last === 0 ? 0 : Math.max(last ?? 0, expected),
    setHeight: keep,
    /** No ad has come: then there is no gap, nor is there one the next time. */
    collapse: () => keep(0),
  };
}
