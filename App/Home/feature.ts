/*
 * Assembles the Home tab for the app: its slices, its sagas and the route of its tab. The two
 * carousels are registered while the module loads, so importing it is enough to add them.
 */
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { t } from '@/I18n/translator';
import { carousels } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { getScreenName } from './channelTracking';
import { HomeMenu } from './HomeMenuRedux';
import { homeMenuSagas } from './HomeMenuSagas';
import { HomeTabContainer } from './HomeTabContainer';
import { HotSpotCarousel } from './HotSpot/HotSpotCarousel';
import { HotSpot, HotSpotActions } from './HotSpot/HotSpotRedux';
import { hotSpotSagas } from './HotSpot/HotSpotSagas';
import { promotionCarousel } from './promotions';
import { ServiceMenu } from './ServiceMenuRedux';

carousels.add('promotionEntrance', promotionCarousel);
// Unlike the promotions, the hot spots are kept in the store, so this carousel reads its content
// from the state and names an action that requests it.
carousels.add('hotSpot', {
  component: HotSpotCarousel,
  hasContent: ({ hotSpot }) => hotSpot.hotSpots.length > 0,
  request: HotSpotActions.getHotSpotRequest,
});

export const home: Feature = {
  slices: [HomeMenu, HotSpot, ServiceMenu],
  sagas: [...homeMenuSagas, ...hotSpotSagas],
  routes: {
    tabs: {
      Tabbar1: {
        // The label is a function, so the text is looked up when it is needed and not when the
        // module loads.
        screen: () => HomeTabContainer,
        screenName: getScreenName,
        button: { name: 'home', label: () => t('homeScreen'), pressAction: EVT_ACTION.TAP_HOME },
      },
    },
  },
};
