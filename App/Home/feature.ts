import { EVT_ACTION } from '@/Analytics/trackingTables';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { getScreenName } from './channelViews';
import { HomeMenu } from './HomeMenuRedux';
import { homeMenuWorkers } from './HomeMenuSagas';
import { HomeTabContainer } from './HomeTabContainer';
import { ServiceMenu } from './ServiceMenuRedux';

export const home: Feature = {
  slices: [HomeMenu, ServiceMenu],
  workers: homeMenuWorkers,
  routes: {
    tabs: {
      Tabbar1: {
        screen: () => HomeTabContainer,
        screenName: getScreenName,
        button: { name: 'home', label: () => t('homeScreen'), pressAction: EVT_ACTION.TAP_HOME },
      },
    },
  },
};
