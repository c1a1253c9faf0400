import { parseLink } from '@/Links';

/** Builds the URL of a page on the coupon site. Only the scheme and host of `home` are used. */
export function buildCouponUrl(home: string, path: readonly (string | undefined)[]): string {
  const { protocol, hostname } = parseLink(home);
  const segments = path.flatMap((part = '') => part.split('/')).filter(Boolean);
  const pathname = segments.join('/').replace(/[?#]/g, encodeURIComponent);
  return parseLink(`${protocol}//${hostname}/${pathname}`).href;
}
