/*
 * Requests a live event when the screen opens and shows a skeleton or an error until one is
 * stored. From then on the content stays visible, also while a refresh runs or after it fails.
 * `useLiveEvent` ties the stored entry to the life of the screen: it requests on mount, resets on
 * unmount and reloads silently when a flag in the user settings is raised.
 */
import { useCallback, useEffect, useEffectEvent, useMemo } from 'react';
import { Image, View } from 'react-native';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { useHeader } from '@/Components/Header/useHeader';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { ShareButton } from '@/Components/Share/ShareButton';
import { ArticleDetailSkeleton } from '@/Components/Skeletons/Skeletons';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { LiveEvent } from './LiveEvent';
import { LiveEventContent } from './LiveEventContent';
import { LiveEventActions } from './LiveEventRedux';

const trackLiveEventAction = (action: string) => Tracker.trackEvent(EVT_CATEGORY.LIVE_PAGE, action);

/** A live broadcast with its description. */
export function LiveEventScreen() {
  const style = useThemeStyle(styles);
  const { key, params } = useScreen<'LiveEvent'>();
  const code = params?.code ?? '';
  const { liveEvent, fetching, error, load } = useLiveEvent(key, code);
  // The empty dependency list makes this cleanup run on unmount only, so it tracks leaving the
  // screen by any route, not just by the back button.
  useEffect(() => () => trackLiveEventAction(EVT_ACTION.TAP_BACK), []);
  // The memo gives the header the same element until the code or the event changes. There is no
  // button while the event is loading or if it has no link to share.
  const share = useMemo(
    () => (liveEvent?.shareLink ? <ShareEventButton code={code} liveEvent={liveEvent} /> : null),
    [code, liveEvent],
  );
  useHeader({ title: liveEvent?.mainCategory ?? '', right: share });
  // Only a pull on the list is tracked as a refresh. The retry after an error calls `load`
  // directly.
  const refresh = () => {
    trackLiveEventAction(EVT_ACTION.PULL_REFRESH);
    load();
  };
  return (
    <View style={style.screen}>
      {liveEvent ? (
        <LiveEventContent liveEvent={liveEvent} refreshing={fetching} onRefresh={refresh} />
      ) : (
        <LoadingOrError problem={error} onRetry={load}>
          <ArticleDetailSkeleton />
        </LoadingOrError>
      )}
      <ToastContainer />
    </View>
  );
}

function useLiveEvent(screen: string, code: string) {
  const dispatch = useDispatch();
  // The effect below depends on this function. If it were new on each render, each render would
  // reset the entry and send another request.
  const load = useCallback(
    () => dispatch(LiveEventActions.liveEventRequest(screen, code)),
    [dispatch, screen, code],
  );
  // The request has to come first, because its reducer creates the entry, and results without an
  // entry are ignored. The reset deletes the entry, so a response that arrives after the user has
  // left changes nothing. A new code runs both: first the reset, then a new request.
  useEffect(() => {
    load();
    return () => void dispatch(LiveEventActions.liveEventReset(screen));
  }, [load, dispatch, screen]);
  // There is no entry on the first render. Counting that as fetching keeps the reload below from
  // adding a second request to the one that is just being sent.
  const {
    liveEvent,
    fetching = true,
    error = null,
  } = useSelector((state) => state.liveEvent.get(screen)) ?? {};
  const shouldReload = useSelector((state) => state.userSetting.startToReload);
  // An effect event reads the latest `fetching` without being a dependency. As a dependency, the
  // end of a request would start the next one for as long as the flag stays raised.
  const reload = useEffectEvent(() => {
    if (!fetching) dispatch(LiveEventActions.liveEventRequest(screen, code, true));
  });
  // Runs when the flag changes, so a flag that stays raised causes one reload, not a series.
  useEffect(() => {
    if (shouldReload) reload();
  }, [shouldReload]);
  return { liveEvent, fetching, error, load };
}

function ShareEventButton({ code, liveEvent }: { code: string; liveEvent: LiveEvent }) {
  const { shareLink, title, mainCategory } = liveEvent;
  return (
    <ShareButton
      url={shareLink}
      title={title}
      gaCategory={EVT_CATEGORY.LIVE_PAGE}
      gaAction={EVT_ACTION.Tap_Share}
      fireTracker={() =>
        GTMTracker.trackEvent(APP_GTM_EVENT.SHARE, {
          ContentID: code,
          Content: title,
          ContentType: mainCategory,
        })
      }
      image={<Image source={Images.sharebtn} style={shareStyles.icon} />}
      style={shareStyles.button}
    />
  );
}

const shareStyles = {
  icon: { width: 24, height: 24 },
  button: { paddingVertical: 12, paddingLeft: 17, paddingRight: 7 },
};

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: {
    flex: 1,
    marginBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.background,
  },
}));
