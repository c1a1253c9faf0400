import { buildConfig } from '@/Backend/buildConfig';

export type ParsedLink = {
  /** Lower case, with its colon. */
  protocol: string;
  hostname: string;
  /** From the first "/" on, still percent-encoded. */
  pathname: string;
  query: Readonly<Partial<Record<string, string>>>;
};

/** Null for a text that is no complete link. */
export function parseLink(link: string): ParsedLink | null {
  try {
    const { protocol, hostname, pathname, searchParams } = new URL(link);
    return {
      protocol,
      // The host of an app's own scheme comes as it was written.
      hostname: hostname.toLowerCase(),
      pathname,
      query: Object.fromEntries(searchParams),
    };
  } catch {
    return null;
  }
}

export const isHttpProtocol = (link: string): boolean =>
  ['http:', 'https:'].includes(parseLink(link)?.protocol ?? '');

/** A link of the app's own scheme. */
export const isAppProtocol = (link: string): boolean =>
  parseLink(link)?.protocol.startsWith(buildConfig.URL_SCHEME_PROTOCOL_STARTS_WITH) ?? false;
