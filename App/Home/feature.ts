import { EVT_ACTION } from '@/Analytics/trackingTables';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { getScreenName } from './channelViews';
import { HomeMenu } from './HomeMenuRedux';
import { homeMenuWorkers } from './HomeMenuSagas';
import { HomeTabContainer } from './HomeTabContainer';
import { HotTags } from './HotTagsRedux';
import { hotTagsWorkers } from './HotTagsSagas';
import { ServiceMenu } from './ServiceMenuRedux';

export const home: Feature = {
  slices: [HomeMenu, HotTags, ServiceMenu],
  workers: [...homeMenuWorkers, ...hotTagsWorkers],
  routes: {
    tabs: {
      Tabbar1: {
        screen: () => HomeTabContainer,
        screenName: getScreenName,
        button: { name: 'home', label: () => t('homeScreen'), pressAction: EVT_ACTION.TAP_HOME },
      },
    },
    main: {
      Search: { screen: () => EmptyScreen, options: () => ({ title: t('searchScreen') }) },
    },
  },
};
