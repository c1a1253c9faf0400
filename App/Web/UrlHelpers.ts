import { parseLink } from '@/Links';
import { getAppVersionNumber } from '@/Platform/device';
import { os } from '@/Platform/os';

type Params = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** Puts these into the query of an address: in the place of what has their name, else behind the others. */
export function withParams(address: string, params: Params): string {
  const { href } = parseLink(address);
  const given = Object.entries(params).filter(([, value]) => value !== undefined && value !== null);
  if (!href || given.length === 0) return address;
  const url = new URL(href);
  for (const [name, value] of given) url.searchParams.set(name, String(value));
  return url.href;
}

/** Tells the publisher's page who shows it. */
export const withCommonParams = (address: string, language?: string): string =>
  withParams(address, { platform: 'app', appVersion: getAppVersionNumber(), os, language });
