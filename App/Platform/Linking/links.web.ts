import { device } from '../BrowserOnly/browserDevice.web';
import type * as phone from './links';

const openInNewWindow = (link: string) => void window.open(link, '_blank', 'noopener');
const openInSameWindow = (link: string) => window.location.assign(link);

/** The allowed URL schemes and their functions. Don't add `javascript:`, as links can come from outside the app. */
const linkOpeners = new Map([
  ['http:', openInNewWindow],
  ['https:', openInNewWindow],
  ['mailto:', openInSameWindow],
  ['tel:', openInSameWindow],
]);
const getLinkOpener = (link: string) =>
  linkOpeners.get(/^[a-z]+:/i.exec(link)?.[0].toLowerCase() ?? '');

export const canOpenURL = async (link: string) => getLinkOpener(link) !== undefined;

export async function openURL(link: string, fallback?: string) {
  const open = getLinkOpener(link);
  if (open) open(link);
  else if (fallback) await openURL(fallback);
}

/** In the browser build, the link is in the page's URL: `?link=zabro://article?id=7`. */
export const getInitialLink = async () =>
  new URLSearchParams(globalThis.location?.search).get('link');
export const onLinkOpened = device.openedLink.listen;
export const onDeferredLink = device.deferredLink.listen;

({ canOpenURL, openURL, getInitialLink, onLinkOpened, onDeferredLink }) satisfies typeof phone;
