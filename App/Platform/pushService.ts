import { type NotificationWillDisplayEvent, OneSignal } from 'react-native-onesignal';
import { buildSettings } from './buildSettings';
import { logError } from './log';
import { askInTurn } from './systemQuestion';

const appId = buildSettings.ONESIGNAL_APP_ID;
let isStarted = false;

/** The pushes that came while the app was in front. */
export const shownInFocus = new Set<string>();

/** The push service, started at its first use. Without an app id there is none. */
export function pushService() {
  if (!appId) return null;
  if (!isStarted) {
    isStarted = true;
    OneSignal.initialize(appId);
    OneSignal.Notifications.addEventListener(
      'foregroundWillDisplay',
      ({ notification }: NotificationWillDisplayEvent) =>
        shownInFocus.add(notification.notificationId),
    );
    askInTurn(() => OneSignal.Notifications.requestPermission(false)).catch((error) =>
      logError('asking for pushes', error),
    );
  }
  return OneSignal;
}
