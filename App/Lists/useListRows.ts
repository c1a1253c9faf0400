import { useMemo, useSyncExternalStore } from 'react';
import { shallowEqual } from 'react-redux';
import { prepareAdConfig } from '@/Ads/adPositions';
import { useSelector, useStore } from '@/Store/hooks';
import { getListFromState } from './CommonListSelectors';
import { getCarouselPositions, subscribeToCarousels } from './carousels';
import { getListKind, type ListParams } from './listKinds';
import { getAdSlots, insertAdsAndCarousels } from './listRows';

/** The entries of a list with all that stands between them. The same array until one of its parts changes. */
export function useListRows(params: ListParams) {
  const entries = useSelector((state) => getListFromState(state, params).listItemInfos);
  const source = useSelector((state) => getListFromState(state, params).source);
  const slots = useSelector(({ app }) => getAdSlots(app.adConfig, params));
  const carousels = useCarouselPositions(getListKind(params.listType).hasCarousels);
  const ads = useMemo(() => prepareAdConfig(slots), [slots]);
  return useMemo(
    // What an earlier run left is shown as it is, only until the new page comes.
    () => (source === 'CACHE' ? entries : insertAdsAndCarousels(entries, ads, carousels)),
    [entries, source, ads, carousels],
  );
}

function useCarouselPositions(hasCarousels = false) {
  const { getState } = useStore();
  // A carousel whose content is elsewhere than in the app's store comes or goes without a change there.
  useSyncExternalStore(
    subscribeToCarousels,
    () => hasCarousels && Object.keys(getCarouselPositions(getState())).join(),
  );
  return useSelector(
    (state) => (hasCarousels ? getCarouselPositions(state) : undefined),
    shallowEqual,
  );
}
