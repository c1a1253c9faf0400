import { type NotificationWillDisplayEvent, OneSignal } from 'react-native-onesignal';
import { buildSettings } from '../buildSettings';
import { logError } from '../log';
import { os } from '../os';
import { askInTurn } from '../Permissions/systemPromptQueue';
import { storage } from '../Storage/storage';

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
    askInTurn(askForPushes).catch((error) => logError('asking for pushes', error));
  }
  return OneSignal;
}

const REFUSED_KEY = 'pushesRefused';

async function askForPushes() {
  // For half a second the service would lay a screen over the app, also where Android asks nothing any more.
  if (os === 'android' && (await storage.get(REFUSED_KEY))) return;
  const isAllowed = await OneSignal.Notifications.requestPermission(false);
  if (os === 'android' && !isAllowed) await storage.set(REFUSED_KEY, 'true');
}
