import { parseLink } from '@/Links';

/** A page of the coupon site. Of the configured address only the scheme and the host hold. */
export function buildCouponUrl(home: string, path: readonly (string | undefined)[]): string {
  const { protocol, hostname } = parseLink(home);
  const segments = path.flatMap((part = '') => part.split('/')).filter(Boolean);
  const pathname = segments.join('/').replace(/[?#]/g, encodeURIComponent);
  return parseLink(`${protocol}//${hostname}/${pathname}`).href;
}
