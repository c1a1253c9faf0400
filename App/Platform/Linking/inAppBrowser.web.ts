import type * as phone from './inAppBrowser';

export const isInAppBrowserAvailable = async () => true;

export const showInAppBrowser: typeof phone.showInAppBrowser = async (url) => {
  window.open(url, '_blank', 'noopener');
  return { type: 'opened' };
};

/** A tab of its own covers nothing. */
export const closeInAppBrowser = () => {};

({ closeInAppBrowser, isInAppBrowserAvailable, showInAppBrowser }) satisfies typeof phone;
