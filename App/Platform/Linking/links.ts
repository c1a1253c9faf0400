import { Linking } from 'react-native';
import { AppLink, Settings } from 'react-native-fbsdk-next';
import { buildSettings } from '../buildSettings';
import { logError } from '../log';
import { os } from '../os';
import { storage } from '../Storage/storage';

export async function canOpenURL(link: string): Promise<boolean> {
  try {
    return await Linking.canOpenURL(link);
  } catch {
    // An iPhone refuses to answer for apps that were not named to it when this one was built.
    return false;
  }
}

/** Opens a link outside the app, or else the fall-back. Never fails. */
export async function openURL(link: string, fallback?: string): Promise<void> {
  try {
    // Phones answer the question whether they can with no for apps that were not named to them when
    // the app was built. Trying tells the truth.
    await Linking.openURL(link);
  } catch {
    if (fallback) await openURL(fallback);
  }
}

/** The link that started the app. */
export const getInitialLink = async (): Promise<string | null> =>
  (await Linking.getInitialURL()) ?? null;

export function onLinkOpened(listener: (link: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}

const ASKED_KEY = 'deferredLinkAsked';

/** A link of a Facebook ad that was tapped before the app was there: told once, after installing. */
export function onDeferredLink(listener: (link: string) => void): void {
  if (os !== 'android' || !buildSettings.FACEBOOK_APP_ID) return;
  fetchDeferredLink().then(
    (link) => link && listener(link),
    (error) => logError('reading the deferred link', error),
  );
}

async function fetchDeferredLink() {
  if (await storage.get(ASKED_KEY)) return null;
  Settings.initializeSDK();
  const link = await AppLink.fetchDeferredAppLink();
  await storage.set(ASKED_KEY, 'true');
  return link;
}
