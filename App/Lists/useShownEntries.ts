import { useMemo } from 'react';
import { prepareAdConfig } from '@/Ads/adPositions';
import { useSelector, useStore } from '@/Store/hooks';
import { getList } from './CommonListRedux';
import { carouselsAt } from './carousels';
import type { ListParams } from './listParams';
import { adSlotsOf, mixEntries } from './mixEntries';
import { ListType } from './vocabulary';

/** The entries of a list with all that stands between them. The same array until one of its parts changes. */
export function useShownEntries(params: ListParams) {
  const { getState } = useStore();
  const { listItemInfos, source } = useSelector(({ commonList }) => getList(commonList, params));
  const adConfig = useSelector(({ app }) => app.adConfig);
  const appConfig = useSelector(({ app }) => app.appConfig);

  const slots = adSlotsOf(adConfig, params);
  const ads = useMemo(() => prepareAdConfig(slots), [slots]);
  const isMixed = params.listType === ListType.RECOMMEND;
  return useMemo(() => {
    // What an earlier run left is shown as it is, only until the new page comes.
    if (source === 'CACHE') return listItemInfos;
    const carousels = isMixed ? carouselsAt(appConfig, getState()) : undefined;
    return mixEntries(listItemInfos, ads, carousels);
  }, [listItemInfos, source, ads, isMixed, appConfig, getState]);
}
