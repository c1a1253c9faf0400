import {
  dismissBrowser,
  getCustomTabsSupportingBrowsersAsync,
  openBrowserAsync,
} from 'expo-web-browser';
import { os } from '../os';

/** What the system's browser can be told when it opens over the app. */
export type BrowserOptions = {
  dismissButtonStyle?: 'done' | 'close' | 'cancel';
  readerMode?: boolean;
  showTitle?: boolean;
  enableUrlBarHiding?: boolean;
  enableDefaultShare?: boolean;
  /** The browser by its Android package; the reader's own without it. */
  browserPackage?: string;
};

export const isInAppBrowserAvailable = async (): Promise<boolean> =>
  os === 'ios' || (await getCustomTabsSupportingBrowsersAsync()).browserPackages.length > 0;

export const showInAppBrowser = (
  url: string,
  { enableUrlBarHiding, enableDefaultShare, ...options }: BrowserOptions,
): Promise<object> =>
  openBrowserAsync(url, {
    ...options,
    enableBarCollapsing: enableUrlBarHiding,
    enableDefaultShareMenuItem: enableDefaultShare,
  });

/** Fails when none is open; Android has none that an app could close. */
export function closeInAppBrowser() {
  dismissBrowser()?.catch(() => {});
}
