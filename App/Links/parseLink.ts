import { buildConfig } from '@/Backend/buildConfig';

/** An address, read once where it enters the app. */
export type Link = {
  /** As it came. */
  originalUrl: string;
  /**
   * What to load: the same address as the parts below say it. Phones read some addresses in another way
   * than browsers do, and would come to another host than the one that was checked.
   */
  href: string;
  /** Lower case, with its colon. */
  protocol: string;
  hostname: string;
  /** From the first "/" on, still percent-encoded. */
  pathname: string;
  query: Readonly<Partial<Record<string, string>>>;
};

/** The parts of a text that is no complete link are empty. */
export function parseLink(address: string): Link {
  try {
    const { href, protocol, hostname, pathname, searchParams } = new URL(address);
    return {
      originalUrl: address,
      href,
      protocol,
      // The host of an app's own scheme comes as it was written.
      hostname: hostname.toLowerCase(),
      pathname,
      query: Object.fromEntries(searchParams),
    };
  } catch {
    return { originalUrl: address, href: '', protocol: '', hostname: '', pathname: '', query: {} };
  }
}

export const isHttpProtocol = ({ protocol }: Link): boolean =>
  protocol === 'http:' || protocol === 'https:';

/** A telephone number or a mail address, which the phone itself follows. */
export const isPhoneOrMailLink = ({ protocol }: Link): boolean =>
  protocol === 'tel:' || protocol === 'mailto:';

/** A link of the app's own scheme. */
export const isAppProtocol = ({ protocol }: Link): boolean =>
  protocol.startsWith(buildConfig.URL_SCHEME_PROTOCOL_STARTS_WITH);

/** Facebook opens the app with a link of its own that carries the wanted one. */
export const filterFacebookAppLink = (link: Link): Link =>
  link.protocol.startsWith('fb') && link.query.target_url ? parseLink(link.query.target_url) : link;

/** A text whose escapes are broken is taken as it is. */
export function safeDecodeURIComponent(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
