import { parseLink } from '@/Links';
import { getAppVersionNumber } from '@/Platform/device';
import { os } from '@/Platform/os';

type Params = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** Sets query params of a URL. Ignores empty params, and returns an invalid URL unchanged. */
export function setQueryParams(url: string, params: Params): string {
  const { href } = parseLink(url);
  const entries = Object.entries(params).filter(
    ([, value]) => value !== undefined && value !== null,
  );
  if (!href || entries.length === 0) return url;
  const result = new URL(href);
  for (const [name, value] of entries) result.searchParams.set(name, String(value));
  return result.href;
}

/** Adds the app version, the OS and the language as query params. The publisher's pages read these params. */
export const withCommonParams = (url: string, language?: string): string =>
  setQueryParams(url, { platform: 'app', appVersion: getAppVersionNumber(), os, language });
