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
    // On iOS, `canOpenURL` rejects if the URL's scheme is not declared in `Info.plist`.
    return false;
  }
}

/** Opens a link outside the app. If that fails, opens `fallback` instead. Never throws. */
export async function openURL(link: string, fallback?: string): Promise<void> {
  try {
    // Don't check `canOpenURL` first: it returns false for URL schemes that this build doesn't declare.
    await Linking.openURL(link);
  } catch {
    if (fallback) await openURL(fallback);
  }
}

/** The link that launched the app, or null. */
export const getInitialLink = async (): Promise<string | null> =>
  (await Linking.getInitialURL()) ?? null;

export function onLinkOpened(listener: (link: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}

const FETCHED_KEY = 'deferredLinkAsked';

/** Android: if the user installed the app after tapping a Facebook ad, calls `listener` once with the ad's link. */
export function onDeferredLink(listener: (link: string) => void): void {
  if (os !== 'android' || !buildSettings.FACEBOOK_APP_ID) return;
  fetchDeferredLink().then(
    (link) => link && listener(link),
    (error) => logError('reading the deferred link', error),
  );
}

async function fetchDeferredLink() {
  if (await storage.get(FETCHED_KEY)) return null;
  Settings.initializeSDK();
  const link = await AppLink.fetchDeferredAppLink();
  await storage.set(FETCHED_KEY, 'true');
  return link;
}
