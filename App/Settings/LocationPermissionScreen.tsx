/*
 * Shows a panel at the bottom of the screen that asks for the device position on behalf of one
 * service. With `redirect` unset, the main button requests the permission directly; with
 * `redirect` set, it goes to the system settings and hands over `requestPosition` as the
 * follow-up. Both the close button and the end of `requestPosition` lead to `finish`, which
 * records the request for the service and closes the screen. Tracking events read the same records
 * to tell a first request from a later one, so events are sent before `finish` changes them.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { Animated, Image, StyleSheet, Text, View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { Button } from '@/Components/Button';
import { Dialog } from '@/Components/Dialog';
import { testProps } from '@/Components/testProps';
import { useBackButton } from '@/Components/useBackButton';
import { useScreenFadeInOut } from '@/Components/useScreenFadeInOut';
import { nowInSeconds } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { useScreen } from '@/Navigation/useNavigation';
import { logError } from '@/Platform/log';
import { askForPermission } from '@/Platform/Permissions/permissions';
import { useStore } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { getGeolocation } from './GeolocationLookup';
import { GeolocationActions } from './GeolocationRedux';
import { useOpenSystemSettings } from './useOpenSystemSettings';

const {
  LOCATION_PERMISSION_VIEW: VIEW,
  LOCATION_PERMISSION_CLICK: CLICK,
  LOCATION_PERMISSION_CLOSE: CLOSE,
  LOCATION_PERMISSION_GRANTED: GRANTED,
} = EVT_ACTION;

/** Explains why a web page needs the position, then opens the system prompt or the system settings. */
export function LocationPermissionScreen() {
  const t = useTranslate();
  const store = useStore();
  const { dispatch, getState } = store;
  const { params } = useScreen<'LocationPermission'>();
  // Without params, `redirect` is false and the button requests the permission directly.
  const { serviceKey = '', redirect = false } = params ?? {};
  const { opacity, close: closeScreen } = useScreenFadeInOut();

  // Reads the store at the time of the event, not of the render, so the payload reflects the
  // records as they are at that moment.
  const track = (action: string) =>
    Tracker.trackEvent(
      EVT_CATEGORY.LOCATION_PERMISSION,
      action,
      getPermissionEventPayload(getState(), serviceKey),
    );

  // Every way out runs through here. The record has to be written even if the user declined,
  // because the next visit derives its tracking mode from it.
  const finish = () => {
    dispatch(GeolocationActions.updateRequestRecords(serviceKey));
    closeScreen();
  };
  // A declined permission skips the lookup, and an error from the prompt or the lookup is only
  // logged. In each case `finish` still runs, otherwise the screen would stay open with the back
  // button disabled.
  const requestPosition = async () => {
    try {
      if ((await askForPermission('location')) === 'granted') {
        track(GRANTED);
        await getGeolocation(store);
      }
    } catch (error) {
      logError('requesting the location permission', error);
    }
    finish();
  };

  const openSystemSettings = useOpenSystemSettings(requestPosition);
  // A ref changes at once, so a second tap before the next render is ignored too. It is not reset,
  // because `requestPosition` ends by closing the screen.
  const isRequestingRef = useRef(false);
  const confirm = () => {
    if (isRequestingRef.current) return;
    track(CLICK);
    // This path returns before the ref is set, so the user can come back from the settings without
    // a result and press the button again.
    if (redirect) {
      openSystemSettings();
      return;
    }
    isRequestingRef.current = true;
    requestPosition();
  };
  // The close button is rendered only if `redirect` is true. The event goes first: after `finish`,
  // a first request would already be tracked as `update`.
  const close = () => {
    track(CLOSE);
    finish();
  };

  // The effect event lets the effect keep an empty dependency list, so the view is tracked on
  // mount and not again on each render, although `track` is a new function every time.
  const trackView = useEffectEvent(() => track(VIEW));
  useEffect(() => trackView(), []);
  // Disable the back button, because the web page waits for a result.
  useBackButton(() => true);

  const action = t(redirect ? 'locationPermission.btnRedirect' : 'locationPermission.btnConfirm');
  return (
    <Animated.View style={[styles.cover, { opacity }]}>
      <Dialog label={t('locationPermission.permissionTitle')} isOnTop>
        <View style={styles.content}>
          <View style={styles.panel} accessibilityViewIsModal>
            <View style={styles.top}>
              {redirect && (
                <Button
                  label={t('close')}
                  onPress={close}
                  hitSlop={12}
                  {...testProps('location-close-btn')}
                >
                  <Image source={Images.icoCloseBar} />
                </Button>
              )}
            </View>
            <Image source={Images.geoLocation} style={styles.icon} />
            <Text allowFontScaling={false} style={[CommonStyles.h1, styles.text]}>
              {t('locationPermission.permissionTitle')}
            </Text>
            <Text allowFontScaling={false} style={[CommonStyles.p1, styles.text]}>
              {t('locationPermission.permissionDescription')}
            </Text>
            <Button
              label={action}
              onPress={confirm}
              style={styles.button}
              {...testProps('location-confirm-btn')}
            >
              <Text allowFontScaling={false} style={styles.buttonText}>
                {action}
              </Text>
            </Button>
          </View>
        </View>
      </Dialog>
    </Animated.View>
  );
}

/**
 * The mode depends on whether the service has a record. For a service without one it is
 * `first_time`; once `finish` has stored a record, the next visit sends `update`. The account id
 * is undefined without a profile.
 */
const getPermissionEventPayload = ({ session, geolocation }: StoreState, service: string) =>
  toGaPiwikData({
    account_Id: session.profile?.accountId,
    service,
    mode: geolocation.requestRecords[service] ? 'update' : 'first_time',
    ts: nowInSeconds(),
  });

/**
 * The bottom inset is added to both the height and the bottom padding of the panel, so the room
 * for the content stays 296 - 20 = 276 on every device. The button is half as wide as the panel
 * without its two paddings of 20: on a screen of 390, (390 - 40) / 2 = 175. The minimum height of
 * `top` keeps its place when there is no close button.
 */
const styles = StyleSheet.create({
  cover: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  content: { flex: 1, justifyContent: 'flex-end' },
  panel: {
    height: 296 + Metrics.bottomSafeAreaPadding,
    paddingBottom: Metrics.bottomSafeAreaPadding + 20,
    paddingHorizontal: 20,
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: Colors.white,
  },
  top: { alignSelf: 'flex-end', minHeight: 32, paddingTop: 8 },
  icon: { width: 64, height: 64 },
  text: { textAlign: 'center' },
  button: {
    width: (Metrics.screenWidth - 40) / 2,
    height: 40,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.blue500,
  },
  buttonText: { ...CommonStyles.h3Invert, color: Colors.white },
});
