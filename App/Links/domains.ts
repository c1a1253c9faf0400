import { type BuildConfigKey, buildConfig } from '@/Backend/buildConfig';
import { isHttpProtocol, type Link } from './parseLink';

/** The domain itself or a host below it; a domain that begins with "." stands for those below alone. */
const isOfDomain = (hostname: string, domain: string): boolean =>
  domain !== '' &&
  (hostname === domain || hostname.endsWith(domain.startsWith('.') ? domain : `.${domain}`));

/** Only web pages are of a domain: anybody can name a host behind another scheme. */
export const isInDomainList = (domains: readonly string[], link: Link): boolean =>
  isHttpProtocol(link) && domains.some((domain) => isOfDomain(link.hostname, domain));

/** The list names schemes, by themselves or by a link. An entry without one ends it. */
export function handleDeeplinkProtocol(protocol: string, schemes: readonly string[]): boolean {
  const protocols = schemes.map((entry) => /^[a-z][a-z\d+.-]*:/i.exec(entry)?.[0].toLowerCase());
  const end = protocols.indexOf(undefined);
  return protocols.slice(0, end < 0 ? undefined : end).includes(protocol);
}

const isOn = (host: BuildConfigKey) => (link: Link) => isInDomainList([buildConfig[host]], link);

/** A page of the publisher. */
export const isInternalLink = isOn('WEB_HOSTNAME');
/** Pages of these two are never shown by a screen of the app. */
export const isSpecialLink = isOn('SPECIAL_HOSTNAME');
export const isBallotixLink = isOn('BALLOTIX_HOSTNAME');

/** A link of the attribution service, which knows where it leads. */
export const isBranchUrl = (link: Link): boolean =>
  isHttpProtocol(link) &&
  [buildConfig.BRANCH_BASE_DOMAIN, buildConfig.BRANCH_CUSTOM_DOMAIN].includes(link.hostname);
