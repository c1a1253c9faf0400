import { store } from '../WidgetStore';
import { ZabroAppWidgetManager } from '../ZabroAppWidgetManager';
import { HomePageEntranceActions } from './HomePageEntranceRedux';
import { getShufflePromotionEntrances } from './HomePageEntranceSelectors';
import { startTourAnew } from './promotionTour';

const DEFAULT_BUCKET_ID = '00000';

export const HomePageEntranceManager = {
  /** Asks the site for the entrances of the home page. Those of the last answer stay until the next one. */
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
  /** As `PromotionEntranceWidget` shows them. */
  getPromotionEntrances: () => getShufflePromotionEntrances(store.getState()),
  /** Calls back when they may have changed. What it gives back ends that. */
  subscribe: store.subscribe,
  /** With each visit of the reader, the promotion entrances that he reaches are reported once more. */
  resetImpressions: startTourAnew,
};
