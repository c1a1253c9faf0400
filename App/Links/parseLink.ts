import { buildConfig } from '@/Backend/buildConfig';

/** A parsed URL. Parse each link once, where it enters the app. */
export type Link = {
  /** As received. */
  originalUrl: string;
  /** The normalized URL. Load this URL, not `originalUrl`: some devices would load `originalUrl` from another host. */
  href: string;
  /** In lower case, with the colon: "https:". */
  protocol: string;
  hostname: string;
  /** Starts with "/" and is percent-encoded. */
  pathname: string;
  query: Readonly<Partial<Record<string, string>>>;
};

/** Parses a URL. If the text is not a valid URL, all fields but `originalUrl` are empty. */
export function parseLink(originalUrl: string): Link {
  try {
    const { href, protocol, hostname, pathname, searchParams } = new URL(originalUrl);
    return {
      originalUrl,
      href,
      protocol,
      // Needed because `URL` converts the host to lower case only for standard schemes.
      hostname: hostname.toLowerCase(),
      pathname,
      query: Object.fromEntries(searchParams),
    };
  } catch {
    return { originalUrl, href: '', protocol: '', hostname: '', pathname: '', query: {} };
  }
}

export const isHttpProtocol = ({ protocol }: Link): boolean =>
  protocol === 'http:' || protocol === 'https:';

/** Whether the link opens the phone or mail app. */
export const isPhoneOrMailLink = ({ protocol }: Link): boolean =>
  protocol === 'tel:' || protocol === 'mailto:';

/** Whether the link has the app's own scheme. */
export const isAppProtocol = ({ protocol }: Link): boolean =>
  protocol.startsWith(buildConfig.URL_SCHEME_PROTOCOL_STARTS_WITH);

/** Returns the target of a Facebook app link. Returns other links unchanged. */
export const filterFacebookAppLink = (link: Link): Link =>
  link.protocol.startsWith('fb') && link.query.target_url ? parseLink(link.query.target_url) : link;

/** Decodes a text. Returns it unchanged if its encoding is invalid. */
export function safeDecodeURIComponent(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
