import { AppState } from 'react-native';
import type { NotificationClickEvent } from 'react-native-onesignal';
import { logError } from '../log';
import { foregroundPushIds, getPushService } from './pushService';

/** A push notification that the user has tapped. */
export type OpenedPush = {
  notification: {
    /** True if the notification arrived and was tapped while the app was active. */
    isAppInFocus: boolean;
    payload: {
      body?: string;
      launchURL?: string;
      /** Custom data of the sender. */
      additionalData?: { url?: string; push_id?: string };
    };
  };
};

export type PushTags = Readonly<Record<string, string>>;

export function onPushOpened(listener: (push: OpenedPush) => void): () => void {
  const notifications = getPushService()?.Notifications;
  const onClick = (event: NotificationClickEvent) => listener(parseOpenedPush(event));
  notifications?.addEventListener('click', onClick);
  return () => notifications?.removeEventListener('click', onClick);
}

function parseOpenedPush({ notification }: NotificationClickEvent): OpenedPush {
  const { notificationId, body, launchURL, additionalData } = notification;
  const data = new Map<string, unknown>(Object.entries(additionalData ?? {}));
  const getText = (name: string) => (data.get(name) ? String(data.get(name)) : undefined);
  return {
    notification: {
      isAppInFocus: foregroundPushIds.has(notificationId) && AppState.currentState === 'active',
      payload: {
        body,
        launchURL,
        additionalData: { url: getText('url'), push_id: getText('push_id') },
      },
    },
  };
}

/** The device's ID at the push service, or null if it isn't registered yet. */
export const getPushId = async (): Promise<string | null> =>
  (await getPushService()?.User.pushSubscription.getIdAsync()) || null;

/** Calls `listener` with the current push ID, if the device has one, and again whenever the ID changes. */
export function onPushIdChange(listener: (id: string) => void): () => void {
  const subscription = getPushService()?.User.pushSubscription;
  const onChange = ({ current }: { current: { id?: string } }) => {
    if (current.id) listener(current.id);
  };
  subscription?.addEventListener('change', onChange);
  getPushId().then(
    (id) => id && listener(id),
    (error) => logError('reading the push id', error),
  );
  return () => subscription?.removeEventListener('change', onChange);
}

export const getPushTags = async (): Promise<PushTags> =>
  (await getPushService()?.User.getTags()) ?? {};
export const sendPushTags = (tags: PushTags): void => getPushService()?.User.addTags({ ...tags });
export const deletePushTag = (name: string): void => getPushService()?.User.removeTag(name);

/** Turns push notifications for this device on or off. The push service stores the setting. */
export function setSubscription(isOn: boolean): void {
  const subscription = getPushService()?.User.pushSubscription;
  if (isOn) subscription?.optIn();
  else subscription?.optOut();
}
