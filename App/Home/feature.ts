import { EVT_ACTION } from '@/Analytics/trackingTables';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import { carousels } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { getScreenName } from './channelViews';
import { HomeMenu } from './HomeMenuRedux';
import { homeMenuWorkers } from './HomeMenuSagas';
import { HomeTabContainer } from './HomeTabContainer';
import { HotSpotCarousel } from './HotSpot/HotSpotCarousel';
import { HotSpot, HotSpotActions } from './HotSpot/HotSpotRedux';
import { hotSpotWorkers } from './HotSpot/HotSpotSagas';
import { HotTags } from './HotTagsRedux';
import { hotTagsWorkers } from './HotTagsSagas';
import { ServiceMenu } from './ServiceMenuRedux';

carousels.add('hotSpot', {
  component: HotSpotCarousel,
  hasContent: ({ hotSpot }) => hotSpot.hotSpots.length > 0,
  request: HotSpotActions.getHotSpotRequest,
});

export const home: Feature = {
  slices: [HomeMenu, HotSpot, HotTags, ServiceMenu],
  workers: [...homeMenuWorkers, ...hotSpotWorkers, ...hotTagsWorkers],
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
