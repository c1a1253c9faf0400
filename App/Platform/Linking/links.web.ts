import { device } from '../BrowserOnly/browserDevice.web';
import type * as phone from './links';

const openInNewWindow = (link: string) => void window.open(link, '_blank', 'noopener');
const openInPage = (link: string) => window.location.assign(link);

/** The allowed URL schemes, each with the function that opens its links. `javascript:` must not be added. */
const openers = new Map([
  ['http:', openInNewWindow],
  ['https:', openInNewWindow],
  ['mailto:', openInPage],
  ['tel:', openInPage],
]);
const getOpener = (link: string) => openers.get(/^[a-z]+:/i.exec(link)?.[0].toLowerCase() ?? '');

export const canOpenURL = async (link: string) => getOpener(link) !== undefined;

export async function openURL(link: string, fallback?: string) {
  const open = getOpener(link);
  if (open) open(link);
  else if (fallback) await openURL(fallback);
}

/** In the browser build, the link is in the page's URL: `?link=zabro://article?id=7`. */
export const getInitialLink = async () =>
  new URLSearchParams(globalThis.location?.search).get('link');
export const onLinkOpened = device.openedLink.listen;
export const onDeferredLink = device.deferredLink.listen;

({ canOpenURL, openURL, getInitialLink, onLinkOpened, onDeferredLink }) satisfies typeof phone;
