import { type BuildKey, buildConfig } from '@/Backend/buildConfig';
import { parseLink } from './parseLink';

/** The domain itself or a host below it; a domain that begins with "." stands for those below alone. */
export const isOfDomain = (hostname: string, domain: string): boolean =>
  domain !== '' &&
  (hostname === domain || hostname.endsWith(domain.startsWith('.') ? domain : `.${domain}`));

export function isInDomainList(domains: readonly string[], link: string): boolean {
  const hostname = parseLink(link)?.hostname ?? '';
  return domains.some((domain) => isOfDomain(hostname, domain));
}

/** The list names schemes, by themselves or by a link. An entry without one ends it. */
export function handleDeeplinkProtocol(protocol: string, schemes: readonly string[]): boolean {
  const protocols = schemes.map((entry) => /^[a-z][a-z\d+.-]*:/i.exec(entry)?.[0]);
  const end = protocols.indexOf(undefined);
  return protocols.slice(0, end < 0 ? undefined : end).includes(protocol);
}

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
