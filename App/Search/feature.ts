/*
 * Bundles the search slices, sagas and route into one feature that the app can start with. The
 * route takes its analytics name from `getScreenName`, so the name can change with the results
 * shown.
 */
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { HotTags } from './HotTagsRedux';
import { hotTagsSagas } from './HotTagsSagas';
import { SearchHistory } from './SearchHistoryRedux';
import { Search, VxguestSearch } from './SearchRedux';
import { searchSagas } from './SearchSagas';
import { getScreenName } from './SearchTracking';

export const search: Feature = {
  slices: [Search, VxguestSearch, SearchHistory, HotTags],
  sagas: [...searchSagas, ...hotTagsSagas],
  routes: {
    main: {
      Search: {
        screenName: getScreenName,
        options: () => ({ title: t('searchScreen'), headerShown: false }),
      },
    },
  },
};
