import { store } from '../WidgetStore';
import { ZabroAppWidgetManager } from '../ZabroAppWidgetManager';
import { HomePageEntranceActions } from './HomePageEntranceRedux';
import { getShufflePromotionEntrances } from './HomePageEntranceSelectors';
import { resetImpressions } from './promotionCarousel';

const DEFAULT_BUCKET_ID = '00000';

export const HomePageEntranceManager = {
  /** Fetches the images that link from the home page to services and promotions. */
  requestEntrances() {
    const { config } = ZabroAppWidgetManager;
    if (!config) return;
    const { appVersion: version, bucketId } = config;
    store.dispatch(
      HomePageEntranceActions.getHomePageEntranceRequest({
        version,
        bucketId: bucketId || DEFAULT_BUCKET_ID,
        label: 'zabro:main:promotion_entrance',
      }),
    );
  },
  /** Returns the promotions in the order in which `PromotionEntranceWidget` shows them. */
  getPromotionEntrances: () => getShufflePromotionEntrances(store.getState()),
  /** Calls the listener when the services and promotions may have changed. Returns a function that unsubscribes. */
  subscribe: store.subscribe,
  /** Makes the carousel report an impression for each promotion again. By default, each promotion is reported once. */
  resetImpressions,
};
