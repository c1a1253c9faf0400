import { type BuildConfigKey, buildConfig } from '@/Backend/buildConfig';
import { isHttpProtocol, type Link } from './parseLink';

/** Whether the host is the domain or one of its subdomains. A domain that starts with "." matches only subdomains. */
const matchesDomain = (hostname: string, domain: string): boolean =>
  domain !== '' &&
  (hostname === domain || hostname.endsWith(domain.startsWith('.') ? domain : `.${domain}`));

/** Whether an http(s) link is on one of the domains. False for other schemes: their hostname is no web server. */
export const isInDomainList = (domains: readonly string[], link: Link): boolean =>
  isHttpProtocol(link) && domains.some((domain) => matchesDomain(link.hostname, domain));

/**
 * Whether `schemes` contains the protocol. Entries are schemes (`tel:`) or links (`tel:+8610`). Ignores all
 * entries after the first one without a scheme.
 */
export function handleDeeplinkProtocol(protocol: string, schemes: readonly string[]): boolean {
  const protocols = schemes.map((entry) => /^[a-z][a-z\d+.-]*:/i.exec(entry)?.[0].toLowerCase());
  const end = protocols.indexOf(undefined);
  return protocols.slice(0, end < 0 ? undefined : end).includes(protocol);
}

const createHostCheck = (host: BuildConfigKey) => (link: Link) =>
  isInDomainList([buildConfig[host]], link);

/** Whether the link is a page of the publisher. */
export const isInternalLink = createHostCheck('WEB_HOSTNAME');
/** This host and the Ballotix host have no native screens, so their links open in a WebView. */
export const isSpecialLink = createHostCheck('SPECIAL_HOSTNAME');
export const isBallotixLink = createHostCheck('BALLOTIX_HOSTNAME');

/** Whether the link is an attribution link, which the attribution service converts to the actual link. */
export const isBranchUrl = (link: Link): boolean =>
  isHttpProtocol(link) &&
  [buildConfig.BRANCH_BASE_DOMAIN, buildConfig.BRANCH_CUSTOM_DOMAIN].includes(link.hostname);
