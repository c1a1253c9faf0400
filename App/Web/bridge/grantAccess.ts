import type { AppConfig } from '@/Backend/DefaultAppConfig';
import { parseLink } from '@/Links';
import type { PageMessage } from '@/Platform/WebPage/webPage';
import { getPageTrust, type PageTrust } from '../pageTrust';
import type { AccessPass } from './accessPass';
import { EVENT_ENUMS } from './requests';

export type Sender = Omit<PageMessage, 'data'>;

/** Returns the trust level of the page that sent a message. Messages that may come from an iframe are untrusted. */
export const getSenderTrust = (
  { origin, mayBeFromIframe }: Sender,
  config: AppConfig,
): PageTrust => (mayBeFromIframe ? 'untrusted' : getPageTrust(parseLink(origin), config));

/** Returns whether a web page may send this request to the app. */
export function grantAccess(
  type: string,
  sender: Sender,
  pass: AccessPass | null,
  config: AppConfig,
): boolean {
  const request = EVENT_ENUMS.get(type);
  if (!request) return false;
  const needsPass = type === 'GET_JWT' || config.accessControl.webviewEventsEnabled.includes(type);
  const isTrusted = getSenderTrust(sender, config) !== 'untrusted';
  if (isTrusted) return !needsPass || Boolean(pass?.scopes[type]);
  // Ignore passes of untrusted pages: any page can sign a pass, because the signing key is in the public app config.
  if (needsPass || !request.untrustedAccess) return false;
  // `takeTouch` consumes the user gesture, so each gesture allows only one request.
  return request.untrustedAccess === 'always' || sender.takeTouch?.() === true;
}
