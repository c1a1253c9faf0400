import { type BuildConfigKey, buildConfig } from '@/Backend/buildConfig';
import { isHttpProtocol, type Link } from './parseLink';

/** Whether the host is the domain or one of its subdomains. A domain that starts with "." matches only subdomains. */
const matchesDomain = (hostname: string, domain: string): boolean =>
  domain !== '' &&
  (hostname === domain || hostname.endsWith(domain.startsWith('.') ? domain : `.${domain}`));

/** Whether the link is a web page on one of these domains. Links with a scheme other than http(s) never match. */
export const isInDomainList = (domains: readonly string[], link: Link): boolean =>
  isHttpProtocol(link) && domains.some((domain) => matchesDomain(link.hostname, domain));

/**
 * Whether `allowedSchemes` contains the protocol.
 * - An entry can be a scheme (`tel:`) or a link with this scheme (`tel:+8610`).
 * - If an entry has no scheme, this entry and all later entries are ignored.
 */
export function handleDeeplinkProtocol(
  protocol: string,
  allowedSchemes: readonly string[],
): boolean {
  const protocols = allowedSchemes.map((entry) =>
    /^[a-z][a-z\d+.-]*:/i.exec(entry)?.[0].toLowerCase(),
  );
  const end = protocols.indexOf(undefined);
  return protocols.slice(0, end < 0 ? undefined : end).includes(protocol);
}

const createHostCheck = (hostKey: BuildConfigKey) => (link: Link) =>
  isInDomainList([buildConfig[hostKey]], link);

/** Whether the link is a page of the publisher. */
export const isInternalLink = createHostCheck('WEB_HOSTNAME');
/** Whether the link is on `SPECIAL_HOSTNAME`. This host has no native screens, so its links open in a WebView. */
export const isSpecialLink = createHostCheck('SPECIAL_HOSTNAME');
export const isBallotixLink = createHostCheck('BALLOTIX_HOSTNAME');

/** Whether the attribution service must resolve the link before the app can open its target. */
export const isBranchUrl = (link: Link): boolean =>
  isHttpProtocol(link) &&
  [buildConfig.BRANCH_BASE_DOMAIN, buildConfig.BRANCH_CUSTOM_DOMAIN].includes(link.hostname);
