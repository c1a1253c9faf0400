import type { AppConfig } from '@/Backend/DefaultAppConfig';
import { parseLink } from '@/Links';
import type { PageMessage } from '@/Platform/WebPage/webPage';
import { ownerOf, type PageOwner } from '../pageOwner';
import type { AccessPass } from './accessPass';
import { EVENT_ENUMS } from './requests';

export type Asker = Omit<PageMessage, 'data'>;

/** Whose page asks. Any frame in a page may be a stranger's. */
export const askerOf = ({ origin, isOfAnyFrame }: Asker, config: AppConfig): PageOwner =>
  isOfAnyFrame ? 'stranger' : ownerOf(parseLink(origin), config);

/** Whether the app does for a page what it asks. */
export function grantAccess(
  type: string,
  asker: Asker,
  pass: AccessPass | null,
  config: AppConfig,
): boolean {
  const request = EVENT_ENUMS.get(type);
  if (!request) return false;
  const needsPass = type === 'GET_JWT' || config.accessControl.webviewEventsEnabled.includes(type);
  if (askerOf(asker, config) !== 'stranger') return !needsPass || Boolean(pass?.scopes[type]);
  // Anybody can sign a pass: what signs it stands in the remote configuration.
  if (needsPass || !request.forStrangers) return false;
  return request.forStrangers === 'always' || asker.takeTouch?.() === true;
}
