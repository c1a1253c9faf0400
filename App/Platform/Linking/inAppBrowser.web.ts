import type * as phone from './inAppBrowser';

export const isInAppBrowserAvailable = async () => true;

export const showInAppBrowser: typeof phone.showInAppBrowser = async (url) => {
  window.open(url, '_blank', 'noopener');
  return { type: 'opened' };
};

/** No-op: links open in a new tab, which doesn't cover the app. */
export const closeInAppBrowser = () => {};

({ closeInAppBrowser, isInAppBrowserAvailable, showInAppBrowser }) satisfies typeof phone;
