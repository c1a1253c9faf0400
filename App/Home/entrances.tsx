/*
 * Connects the promotion widget of the `kovaline` package to the app. The saga initialises the
 * package and later tells it to request its entrances; the carousel object then lets the lists ask
 * the package whether there is anything to show. The component wraps the widget, turns a press
 * into a deep link navigation and adds the reader's ids to the widget's tracking events.
 */
import { HomePageEntranceManager, PromotionEntranceWidget, ZabroAppWidgetManager } from 'kovaline';
import { type ComponentProps, useCallback } from 'react';
import { getSignOnId } from '@/Account';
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

type WidgetProps = ComponentProps<typeof PromotionEntranceWidget>;

/** What the publisher offers, between the recommendations. A package of its own asks for it and keeps it. */
export const promotionEntrances: Carousel = {
  component: PromotionEntrances,
  // The entrances live in the package and not in the store, so this asks the manager and takes no
  // state.
  hasContent: () => HomePageEntranceManager.getPromotionEntrances().length > 0,
  subscribe: HomePageEntranceManager.subscribe,
  resetImpressions: HomePageEntranceManager.resetImpressions,
};

/** Once in a run. When a push has opened the app elsewhere, not before the reader sees the recommendations. */
export function* requestEntrances(): SagaGenerator {
  ZabroAppWidgetManager.init({
    appVersion: String(getAppVersionNumber()),
    bucketId: AppConstants.DEFAULT_BUCKET_ID,
    env: buildConfig.ENV,
  });
  if (yield* select(({ startup }) => startup.get('isOpenAppFromPush')))
    yield* recommendationsSeen();
  // Without a push this runs straight after `init`; with one, it runs only after the wait has
  // ended.
  HomePageEntranceManager.requestEntrances();
}

/** A list asks for its first page when somebody sees it. */
function* recommendationsSeen(): SagaGenerator {
  // `seen` starts undefined, so the loop takes at least one request, and a request made before
  // this point doesn't count. If a request for `ListType.ISSUE` comes first and one for
  // `ListType.RECOMMEND` second, the loop runs twice and then ends.
  for (let seen: string | undefined; seen !== ListType.RECOMMEND; ) {
    const { listParams } = yield* take(CommonListActions.listRequest);
    seen = listParams.listType;
  }
}

function PromotionEntrances({ isOnScreen }: { isOnScreen: boolean }) {
  const customStyle = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { getState } = useStore();

  const open = useCallback<NonNullable<WidgetProps['onItemPress']>>(
    ({ url }) => {
      // An item without a URL does nothing when pressed.
      if (url) dispatch(NavigationActions.navigateToDeeplinkScreen(url));
    },
    [dispatch],
  );
  const track = useCallback<NonNullable<WidgetProps['onTrackerEvent']>>(
    ({ e_c, e_a, payload }) => {
      // Reads the state when the event occurs, so a callback that was created before a sign-in
      // still reports the current account.
      const { auth, app } = getState();
      const reader = {
        uid: getDeviceId(),
        account_id: getSignOnId(auth),
        bucket_id: app.bucketId,
      };
      // The payload is spread last, so its fields win: a `uid` sent by the widget replaces the
      // device id.
      Tracker.trackEvent(e_c, e_a, toGaPiwikData({ ...reader, ...payload }));
    },
    [getState],
  );
  return (
    <PromotionEntranceWidget
      isOnScreen={isOnScreen}
      onItemPress={open}
      onTrackerEvent={track}
      customStyle={customStyle}
    />
  );
}

const styles = StyleFactory.createStyle(({ colors, getValue }) => ({
  containerStyle: getValue({ light: {}, dark: { backgroundColor: 'black' } }),
  placeholderStyle: { backgroundColor: colors.foreground },
}));
