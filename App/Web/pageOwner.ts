import { buildConfig, sandboxHost } from '@/Backend/buildConfig';
import type { AppConfig } from '@/Backend/DefaultAppConfig';
import { isInDomainList, isInternalLink, type Link, parseLink } from '@/Links';
import { isFromWeb } from './madePage';

/** Those on the publisher's list may ask what his own pages may, but don't get the header that names the member. */
export type PageOwner = 'publisher' | 'listed' | 'stranger';

/** Whose page it is. What the app does for pages, and what it tells the reader of them, hangs on this alone. */
export function ownerOf(link: Link, config: AppConfig): PageOwner {
  if (!isFromWeb(link) || !isConfidential(link)) return 'stranger';
  if (isInternalLink(link)) return 'publisher';
  return isInDomainList(listOf(config), link) ? 'listed' : 'stranger';
}

/** By plain http anybody on the way can answer for a page; the sandbox has no secrets. */
const isConfidential = (link: Link): boolean =>
  link.protocol === 'https:' || isInDomainList([sandboxHost], link);

function listOf({ domainInternalHandle, wallet, coupon, ticketing }: AppConfig): readonly string[] {
  const pages = [
    buildConfig.WEBVIEW_BASE_URL,
    wallet?.home?.v2?.url,
    coupon?.home?.v2?.url,
    ticketing?.myTicketsScreen?.url,
  ];
  return [
    buildConfig.VX_WEB_HOSTNAME,
    ...domainInternalHandle,
    ...pages.map((page = '') => parseLink(page).hostname),
  ];
}

/** Who is no stranger has his pages loaded by https, whatever the link to them says. */
export function secured(link: Link, config: AppConfig): Link {
  const safe = parseLink(link.href.replace(/^http:/, 'https:'));
  return ownerOf(safe, config) === ownerOf(link, config) ? link : safe;
}
