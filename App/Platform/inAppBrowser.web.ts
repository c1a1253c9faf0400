/*
 * Opens links in a new browser tab and reports them as opened.
 */
import type * as phone from './inAppBrowser';

export const isInAppBrowserAvailable = async () => true;

export const showInAppBrowser: typeof phone.showInAppBrowser = async (url) => {
  // With `noopener` this returns null even on success, so the result can't depend on it.
  window.open(url, '_blank', 'noopener');
  return { type: 'opened' };
};

({ isInAppBrowserAvailable, showInAppBrowser }) satisfies typeof phone;
