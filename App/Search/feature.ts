import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { HotTags } from './HotTagsRedux';
import { hotTagsWorkers } from './HotTagsSagas';
import { SearchHistory } from './SearchHistoryRedux';
import { Search, VxguestSearch } from './SearchRedux';
import { searchWorkers } from './SearchSagas';
import { getScreenName } from './SearchTracking';

export const search: Feature = {
  slices: [Search, VxguestSearch, SearchHistory, HotTags],
  workers: [...searchWorkers, ...hotTagsWorkers],
  routes: {
    main: {
      Search: {
        screenName: getScreenName,
        options: () => ({ title: t('searchScreen'), headerShown: false }),
      },
    },
  },
};
