import { device } from '../BrowserOnly/browserDevice.web';
import type * as phone from './links';

const newWindow = (link: string) => void window.open(link, '_blank', 'noopener');
const system = (link: string) => window.location.assign(link);

/** What a browser can open outside the app; a script for one it must not. */
const openers = new Map([
  ['http:', newWindow],
  ['https:', newWindow],
  ['mailto:', system],
  ['tel:', system],
]);
const openerOf = (link: string) => openers.get(/^[a-z]+:/i.exec(link)?.[0].toLowerCase() ?? '');

export const canOpenURL = async (link: string) => openerOf(link) !== undefined;

export async function openURL(link: string, fallback?: string) {
  const open = openerOf(link);
  if (open) open(link);
  else if (fallback) await openURL(fallback);
}

/** A link starts the browser build when the address carries it: `?link=zabro://article?id=7`. */
export const getInitialLink = async () =>
  new URLSearchParams(globalThis.location?.search).get('link');
export const onLinkOpened = device.openedLink.listen;
export const onDeferredLink = device.deferredLink.listen;

({ canOpenURL, openURL, getInitialLink, onLinkOpened, onDeferredLink }) satisfies typeof phone;
