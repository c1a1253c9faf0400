import { AppState } from 'react-native';
import type { NotificationClickEvent } from 'react-native-onesignal';
import { logError } from '../log';
import { pushService, shownInFocus } from './pushService';

/** A push that the reader tapped. */
export type OpenedPush = {
  notification: {
    /** The app was in front when it was tapped. */
    isAppInFocus: boolean;
    payload: {
      body?: string;
      launchURL?: string;
      /** What the sender put in. */
      additionalData?: { url?: string; push_id?: string };
    };
  };
};

export type PushTags = Readonly<Record<string, string>>;

export function onPushOpened(listener: (push: OpenedPush) => void): () => void {
  const notifications = pushService()?.Notifications;
  const open = (event: NotificationClickEvent) => listener(readOpenedPush(event));
  notifications?.addEventListener('click', open);
  return () => notifications?.removeEventListener('click', open);
}

function readOpenedPush({ notification }: NotificationClickEvent): OpenedPush {
  const { notificationId, body, launchURL, additionalData } = notification;
  const sent = new Map<string, unknown>(Object.entries(additionalData ?? {}));
  const text = (name: string) => (sent.get(name) ? String(sent.get(name)) : undefined);
  return {
    notification: {
      isAppInFocus: shownInFocus.has(notificationId) && AppState.currentState === 'active',
      payload: {
        body,
        launchURL,
        additionalData: { url: text('url'), push_id: text('push_id') },
      },
    },
  };
}

/** The id under which the push service knows this device; null as long as it has none. */
export const getPushId = async (): Promise<string | null> =>
  (await pushService()?.User.pushSubscription.getIdAsync()) || null;

/** Tells the id as soon as there is one, and every new one. */
export function onPushIdChange(listener: (id: string) => void): () => void {
  const subscription = pushService()?.User.pushSubscription;
  const tell = ({ current }: { current: { id?: string } }) => {
    if (current.id) listener(current.id);
  };
  subscription?.addEventListener('change', tell);
  getPushId().then(
    (id) => id && listener(id),
    (error) => logError('reading the push id', error),
  );
  return () => subscription?.removeEventListener('change', tell);
}

export const getPushTags = async (): Promise<PushTags> =>
  (await pushService()?.User.getTags()) ?? {};
export const sendPushTags = (tags: PushTags): void => pushService()?.User.addTags({ ...tags });
export const deletePushTag = (name: string): void => pushService()?.User.removeTag(name);

/** Whether the service sends this device pushes at all. It keeps that itself. */
export function setSubscription(isOn: boolean): void {
  const subscription = pushService()?.User.pushSubscription;
  if (isOn) subscription?.optIn();
  else subscription?.optOut();
}
