import { store } from '../WidgetStore';
import { ZabroAppWidgetManager } from '../ZabroAppWidgetManager';
import { HomePageEntranceActions } from './HomePageEntranceRedux';
import { getShufflePromotionEntrances } from './HomePageEntranceSelectors';
import { resetImpressions } from './promotionCarousel';

const DEFAULT_BUCKET_ID = '00000';

export const HomePageEntranceManager = {
  /** Fetches the entrances of the home page. The previous ones stay until the response. */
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
  /** In the order of `PromotionEntranceWidget`. */
  getPromotionEntrances: () => getShufflePromotionEntrances(store.getState()),
  /** Calls the listener when the entrances may have changed. Returns a function that unsubscribes. */
  subscribe: store.subscribe,
  /** Impressions of promotion entrances are reported once. After this call, they are reported again. */
  resetImpressions,
};
