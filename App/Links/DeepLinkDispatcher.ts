import type { Route } from '@/Navigation/route';
import { parseUrlScheme } from './AppSchemeLinks';
import type { CouponAccess } from './CouponLinks';
import { isAppProtocol, isHttpProtocol } from './parseLink';
import { parseUrl } from './WebLinks';

/**
 * The route to which a link leads; `DO_NOTHING_ROUTE` for one of the app's own that leads nowhere, null
 * for one that no screen knows.
 */
export function parseDeepLink(link: string, coupons?: CouponAccess): Route | null {
  if (isAppProtocol(link)) return parseUrlScheme(link, coupons);
  return isHttpProtocol(link) ? parseUrl(link) : null;
}

type OpenedLink = { link: string | null; time: number | null };

/** One tap can reach the app as several links. */
export const isRepeatingDeepLink = (link: string, { link: last, time }: OpenedLink): boolean =>
  link !== '' && link === last && Date.now() - (time ?? 0) < 5000;

/** `scheme` ends with its colon; a param is a text "name=value". */
export const buildDeeplink = (scheme: string, path: string, params?: readonly string[]): string =>
  `${scheme}//${path}${params ? `?${params.join('&')}` : ''}`;
