import { buildConfig } from '@/Backend/buildConfig';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { isInDomainList, isInternalLink, parseLink } from '@/Links';
import type { StoreState } from '@/Store/state';
import { isConfidential } from '../isConfidential';
import { type AccessPass, covers } from './accessPass';
import { EVENT_ENUMS } from './requests';

type Asker = {
  /** Of the frame that asks, as the platform reports it. */
  origin: string;
  /** A piece of HTML stands at the publisher's address, and is still somebody else's. */
  isFragment: boolean;
  pass: AccessPass | null;
};

/** Whether the app does for a page what it asks. */
export function grantAccess(
  type: string,
  { origin, isFragment, pass }: Asker,
  { accessControl, domainInternalHandle }: StoreState['app']['appConfig'],
): boolean {
  const request = EVENT_ENUMS.get(type);
  if (!request) return false;
  const link = parseLink(origin);
  const hasPass = covers(pass, origin);
  const needPass =
    accessControl?.webviewEventsEnabled ?? DefaultAppConfig.accessControl.webviewEventsEnabled;
  if (type === 'GET_JWT' || needPass.includes(type)) {
    if (!hasPass || !pass?.scopes[type]) return false;
  }
  if (request.isForAll) return true;
  const isOurs =
    isInternalLink(link) ||
    isInDomainList([buildConfig.VX_WEB_HOSTNAME, ...(domainInternalHandle ?? [])], link);
  return !isFragment && isConfidential(link) && (isOurs || hasPass);
}
