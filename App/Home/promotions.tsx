/*
 * Shows the promotions of the `kovaline` package as a carousel and decides when they are
 * requested. `requestPromotions` sets up the package and triggers the request, after which
 * `promotionCarousel` reports whether there is content. `PromotionCarousel` renders the package's
 * widget and handles its two callbacks, one for opening links and one for tracking.
 */
import { HomePageEntranceManager, PromotionEntranceWidget, ZabroAppWidgetManager } from 'kovaline';
import { type ComponentProps, useCallback } from 'react';
import { getSsoAccountId } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { AppConstants } from '@/Backend/AppConstants';
import { buildConfig } from '@/Backend/buildConfig';
import { type Carousel, CommonListActions } from '@/Lists';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { ListType } from '@/News';
import { getAppVersionNumber, getDeviceId } from '@/Platform/device';
import { type SagaGenerator, select, take } from '@/Store/effects';
import { useDispatch, useStore } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/**
 * Derived from the widget, so that the callbacks below follow its prop types. `NonNullable`
 * removes undefined from these types, as `useCallback` only accepts functions.
 */
type WidgetProps = ComponentProps<typeof PromotionEntranceWidget>;

/** The publisher's promotions in the list of recommendations. The `kovaline` package fetches and stores them. */
export const promotionCarousel: Carousel = {
  component: PromotionCarousel,
  // An empty array from the package means no content. The store isn't involved.
  hasContent: () => HomePageEntranceManager.getPromotionEntrances().length > 0,
  subscribe: HomePageEntranceManager.subscribe,
  resetImpressions: HomePageEntranceManager.resetImpressions,
};

/** Requests the publisher's promotions. Run this saga only once per app launch. */
export function* requestPromotions(): SagaGenerator {
  // Runs before the wait below, so the package has its version, bucket and environment before
  // anything is requested.
  ZabroAppWidgetManager.init({
    appVersion: String(getAppVersionNumber()),
    bucketId: AppConstants.DEFAULT_BUCKET_ID,
    env: buildConfig.ENV,
  });
  // Only a launch from a push waits. If the recommendations are never opened in such a launch, the
  // promotions are never requested.
  if (yield* select(({ startup }) => startup.get('isOpenAppFromPush')))
    yield* waitForRecommendations();
  HomePageEntranceManager.requestEntrances();
}

/** Waits for the first request of the recommendations list. The list sends this request when it becomes visible. */
function* waitForRecommendations(): SagaGenerator {
  // Requests for other lists are taken and ignored. The variable starts undefined, so the loop
  // always waits for a request that is dispatched after the saga has arrived here.
  for (let listType: string | undefined; listType !== ListType.RECOMMEND; ) {
    const { listParams } = yield* take(CommonListActions.listRequest);
    listType = listParams.listType;
  }
}

function PromotionCarousel({ isOnScreen }: { isOnScreen: boolean }) {
  const customStyle = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { getState } = useStore();

  const openLink = useCallback<NonNullable<WidgetProps['onItemPress']>>(
    ({ url }) => {
      // A promotion without a URL can be pressed but opens nothing.
      if (url) dispatch(NavigationActions.navigateToDeeplinkScreen(url));
    },
    [dispatch],
  );
  const trackEvent = useCallback<NonNullable<WidgetProps['onTrackerEvent']>>(
    ({ e_c, e_a, payload }) => {
      // The state is read for each event and not during the render, so the component needn't
      // render again when the account or the bucket changes.
      const { auth, app } = getState();
      const userFields = {
        uid: getDeviceId(),
        account_id: getSsoAccountId(auth),
        bucket_id: app.bucketId,
      };
      // Fields of the widget's payload override the user fields with the same name, because they
      // are spread last. For example, a `bucket_id` in the payload replaces the one from the
      // store.
      Tracker.trackEvent(e_c, e_a, toGaPiwikData({ ...userFields, ...payload }));
    },
    [getState],
  );
  return (
    <PromotionEntranceWidget
      isOnScreen={isOnScreen}
      onItemPress={openLink}
      onTrackerEvent={trackEvent}
      customStyle={customStyle}
    />
  );
}

const styles = StyleFactory.createStyle(({ colors, getValue }) => ({
  containerStyle: getValue({ light: {}, dark: { backgroundColor: 'black' } }),
  placeholderStyle: { backgroundColor: colors.foreground },
}));
