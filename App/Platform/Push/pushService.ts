import { type NotificationWillDisplayEvent, OneSignal } from 'react-native-onesignal';
import { buildSettings } from '../buildSettings';
import { logError } from '../log';
import { os } from '../os';
import { queueSystemPrompt } from '../Permissions/systemPromptQueue';
import { storage } from '../Storage/storage';

const appId = buildSettings.ONESIGNAL_APP_ID;
let isStarted = false;

/** The IDs of the notifications that were shown while the app was active. */
export const foregroundPushIds = new Set<string>();

/** The OneSignal SDK, initialized at the first call. Null if the build has no app ID. */
export function getPushService() {
  if (!appId) return null;
  if (!isStarted) {
    isStarted = true;
    OneSignal.initialize(appId);
    OneSignal.Notifications.addEventListener(
      'foregroundWillDisplay',
      ({ notification }: NotificationWillDisplayEvent) =>
        foregroundPushIds.add(notification.notificationId),
    );
    queueSystemPrompt(requestPushPermission).catch((error) =>
      logError('requesting the push permission', error),
    );
  }
  return OneSignal;
}

const DENIED_KEY = 'pushesRefused';

async function requestPushPermission() {
  // Don't repeat the request after a denial: the SDK would cover the app for half a second, even without a prompt.
  if (os === 'android' && (await storage.get(DENIED_KEY))) return;
  const isGranted = await OneSignal.Notifications.requestPermission(false);
  if (os === 'android' && !isGranted) await storage.set(DENIED_KEY, 'true');
}
