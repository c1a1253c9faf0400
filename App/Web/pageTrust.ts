import { buildConfig, sandboxHost } from '@/Backend/buildConfig';
import type { AppConfig } from '@/Backend/DefaultAppConfig';
import { isInDomainList, isInternalLink, type Link, parseLink } from '@/Links';
import { isRemotePage } from './htmlPage';

/** Allowlisted pages can send the same requests as the publisher's pages, but don't receive the member's token. */
export type PageTrust = 'publisher' | 'allowlisted' | 'untrusted';

/** Returns the trust level, which decides which requests a page can send and whether the app shows its URL. */
export function getPageTrust(link: Link, config: AppConfig): PageTrust {
  if (!isRemotePage(link) || !isSecure(link)) return 'untrusted';
  if (isInternalLink(link)) return 'publisher';
  return isInDomainList(getAllowlistedDomains(config), link) ? 'allowlisted' : 'untrusted';
}

/** Requires https, as http responses can be forged. The sandbox may use http, as it has no secrets. */
const isSecure = (link: Link): boolean =>
  link.protocol === 'https:' || isInDomainList([sandboxHost], link);

function getAllowlistedDomains({
  domainInternalHandle,
  wallet,
  coupon,
  ticketing,
}: AppConfig): readonly string[] {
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

/** Loads trusted pages over https, even if the link says http. */
export function upgradeToHttps(link: Link, config: AppConfig): Link {
  const upgraded = parseLink(link.href.replace(/^http:/, 'https:'));
  return getPageTrust(upgraded, config) === getPageTrust(link, config) ? link : upgraded;
}
