/*
 * Runs the push notification switch. A tapped value shows at once while the system permission is
 * checked; then it is either stored, subscribed and tracked, or an alert offers the way to the
 * system settings. The callback for those settings can complete the switching on.
 */
import { useEffect, useState } from 'react';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { useTranslate } from '@/I18n/translator';
import { showAlert } from '@/Platform/Dialogs/alert';
import { setSubscription } from '@/Platform/Push/push';
import {
  arePushNotificationsAllowed,
  disablePushIfBlocked,
  UserSettingActions,
  useOpenSystemSettings,
} from '@/Settings';
import { useSelector, useStore } from '@/Store/hooks';

/** Returns the user's setting for push notifications and a function that changes it. */
export function usePushSwitch() {
  const t = useTranslate();
  const store = useStore();
  const isPushEnabled = useSelector(({ userSetting }) => userSetting.isPushEnabled);
  /** The value that the user has selected, while the app checks the system permission. Otherwise null. */
  const [pendingValue, setPendingValue] = useState<boolean | null>(null);
  // With `||` instead of `??`, a pending false would lose against a stored true, and the switch
  // would not move.
  const isOn = pendingValue ?? isPushEnabled;

  // `void` makes the effect return undefined, because React would take another result for a
  // cleanup function.
  useEffect(() => void disablePushIfBlocked(store), [store]);

  const setEnabled = async (isEnabled: boolean) => {
    setPendingValue(isEnabled);
    // Without permission the store keeps its value, and the switch falls back to it once the
    // pending value is cleared.
    if (await arePushNotificationsAllowed()) {
      store.dispatch(UserSettingActions.updatePushEnabled(isEnabled));
      setSubscription(isEnabled);
      trackNotificationSetting(EVT_ACTION.TAP_NOTIFICATION, isEnabled);
    } else {
      showAlert({
        message: t('notiSettingIsOff'),
        buttons: [{ text: t('goToSetting'), onPress: openSystemSettings }, { text: t('cancel') }],
      });
    }
    // Comes after the dispatch, so the switch doesn't jump back to the old value in between.
    setPendingValue(null);
  };
  // `setEnabled` can use this constant although it is declared later, because it runs only after
  // the hook has assigned it.
  const openSystemSettings = useOpenSystemSettings(async () => {
    // Checks the permission before calling `setEnabled`, which would otherwise show the same alert
    // again.
    if (!isOn && (await arePushNotificationsAllowed())) setEnabled(true);
  });

  return { isOn, setEnabled };
}

/**
 * The do-not-disturb switch uses this too; the action tells the two events apart.
 */
export const trackNotificationSetting = (action: string, isOn: boolean) =>
  Tracker.trackEvent(EVT_CATEGORY.NOTIFICATION_SETTING, action, {
    gaLabel: isOn ? 'On' : 'Off',
    ga: action,
  });
