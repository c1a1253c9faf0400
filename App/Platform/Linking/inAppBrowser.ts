import {
  dismissBrowser,
  getCustomTabsSupportingBrowsersAsync,
  openBrowserAsync,
} from 'expo-web-browser';
import { os } from '../os';

export type BrowserOptions = {
  dismissButtonStyle?: 'done' | 'close' | 'cancel';
  readerMode?: boolean;
  showTitle?: boolean;
  enableUrlBarHiding?: boolean;
  enableDefaultShare?: boolean;
  /** The Android package of the browser. Defaults to the user's default browser. */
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

/** Closes the in-app browser, if it is open. Does nothing on Android, where apps can't close it. */
export function closeInAppBrowser() {
  dismissBrowser()?.catch(() => {});
}
