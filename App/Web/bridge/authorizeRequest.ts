import type { AppConfig } from '@/Backend/DefaultAppConfig';
import { parseLink } from '@/Links';
import type { PageMessage } from '@/Platform/WebPage/webPage';
import { getPageTrust, type PageTrust } from '../pageTrust';
import type { AccessPass } from './accessPass';
import { EVENT_ENUMS } from './requests';

export type Sender = Omit<PageMessage, 'data'>;

/**
 * Returns the trust level of the page that sent a message. On Android, a message that may come from an iframe is
 * untrusted.
 */
export const getSenderTrust = (
  { origin, mayBeFromIframe }: Sender,
  config: AppConfig,
): PageTrust => (mayBeFromIframe ? 'untrusted' : getPageTrust(parseLink(origin), config));

/**
 * Returns whether a web page may send this request to the app. If the request requires a user gesture, each gesture
 * allows only one request.
 */
export function authorizeRequest(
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
  // Reject requests that need an access pass, even if the untrusted page has sent a valid pass. The page may have
  // signed the pass itself, because the signing key is in the app config, which is public.
  if (needsPass || !request.untrustedAccess) return false;
  return request.untrustedAccess === 'always' || sender.takeTouch?.() === true;
}
