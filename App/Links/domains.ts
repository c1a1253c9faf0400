import { type BuildConfigKey, buildConfig } from '@/Backend/buildConfig';
import { isHttpProtocol, type Link } from './parseLink';

/** Matches the domain and its subdomains. A domain that starts with "." matches only subdomains. */
const matchesDomain = (hostname: string, domain: string): boolean =>
  domain !== '' &&
  (hostname === domain || hostname.endsWith(domain.startsWith('.') ? domain : `.${domain}`));

/** Only for http(s) links: with other schemes the hostname proves nothing. */
export const isInDomainList = (domains: readonly string[], link: Link): boolean =>
  isHttpProtocol(link) && domains.some((domain) => matchesDomain(link.hostname, domain));

/** Entries are schemes (`tel:`) or links (`tel:+8610`). The list ends at the first entry without a scheme. */
export function handleDeeplinkProtocol(protocol: string, schemes: readonly string[]): boolean {
  const protocols = schemes.map((entry) => /^[a-z][a-z\d+.-]*:/i.exec(entry)?.[0].toLowerCase());
  const end = protocols.indexOf(undefined);
  return protocols.slice(0, end < 0 ? undefined : end).includes(protocol);
}

const isOnHost = (host: BuildConfigKey) => (link: Link) =>
  isInDomainList([buildConfig[host]], link);

/** A page of the publisher. */
export const isInternalLink = isOnHost('WEB_HOSTNAME');
/** These two hosts have no native screens. */
export const isSpecialLink = isOnHost('SPECIAL_HOSTNAME');
export const isBallotixLink = isOnHost('BALLOTIX_HOSTNAME');

/** An attribution link, which the attribution service resolves. */
export const isBranchUrl = (link: Link): boolean =>
  isHttpProtocol(link) &&
  [buildConfig.BRANCH_BASE_DOMAIN, buildConfig.BRANCH_CUSTOM_DOMAIN].includes(link.hostname);
