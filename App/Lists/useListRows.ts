import { useMemo, useSyncExternalStore } from 'react';
import { shallowEqual } from 'react-redux';
import { prepareAdConfig } from '@/Ads/adPositions';
import { useSelector, useStore } from '@/Store/hooks';
import { getListFromState } from './CommonListSelectors';
import { getCarouselInsertionIndexes, subscribeToCarouselContent } from './carousels';
import { getListKind, type ListParams } from './listKinds';
import { getAdSlots, insertAdsAndCarousels } from './listRows';

/** Returns the entries of a list with its ads and carousels. The array stays the same until one of them changes. */
export function useListRows(params: ListParams) {
  const entries = useSelector((state) => getListFromState(state, params).listItemInfos);
  const source = useSelector((state) => getListFromState(state, params).source);
  const slots = useSelector(({ app }) => getAdSlots(app.adConfig, params));
  const carousels = useCarouselInsertionIndexes(getListKind(params.listType).hasCarousels);
  const ads = useMemo(() => prepareAdConfig(slots), [slots]);
  return useMemo(
    // Show entries of an earlier session without ads and carousels, until a new first page has loaded.
    () => (source === 'CACHE' ? entries : insertAdsAndCarousels(entries, ads, carousels)),
    [entries, source, ads, carousels],
  );
}

function useCarouselInsertionIndexes(hasCarousels = false) {
  const { getState } = useStore();
  // Also re-render when a carousel's content changes outside the Redux store.
  useSyncExternalStore(
    subscribeToCarouselContent,
    () => hasCarousels && Object.keys(getCarouselInsertionIndexes(getState())).join(),
  );
  return useSelector(
    (state) => (hasCarousels ? getCarouselInsertionIndexes(state) : undefined),
    shallowEqual,
  );
}
