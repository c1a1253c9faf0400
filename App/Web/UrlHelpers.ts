import { type BuildKey, buildConfig } from '@/Backend/buildConfig';
import { isInDomainList } from '@/Backend/domains';
import { parseLink } from '@/Backend/parseLink';
import { getAppVersionNumber } from '@/Platform/device';
import { os } from '@/Platform/os';

const isOn = (host: BuildKey) => (link: string) => isInDomainList([buildConfig[host]], link);

/** A page of the publisher. */
export const isInternalLink = isOn('WEB_HOSTNAME');
/** Pages of these two are never shown by a screen of the app. */
export const isSpecialLink = isOn('SPECIAL_HOSTNAME');
export const isBallotixLink = isOn('BALLOTIX_HOSTNAME');

/** A link of the attribution service, which knows where it leads. */
export function isBranchUrl(link: string): boolean {
  const hostname = parseLink(link)?.hostname;
  return [buildConfig.BRANCH_BASE_DOMAIN, buildConfig.BRANCH_CUSTOM_DOMAIN].some(
    (host) => host === hostname,
  );
}

/** Tells the publisher's page who shows it. */
export function withCommonParams(address: string, language?: string): string {
  if (!parseLink(address)) return address;
  const url = new URL(address);
  const params = { platform: 'app', appVersion: getAppVersionNumber(), os, language };
  for (const [name, value] of Object.entries(params)) {
    if (value !== undefined) url.searchParams.set(name, String(value));
  }
  return url.href;
}

/** Picture addresses come without their scheme. */
export const getUrlWithProtocol = (address: string): string =>
  address.startsWith('http') ? address : `http:${address}`;
