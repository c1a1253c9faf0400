import { parseLink } from '@/Links';
import { getAppVersionNumber } from '@/Platform/device';
import { os } from '@/Platform/os';

/** Tells the publisher's page who shows it. */
export function withCommonParams(address: string, language?: string): string {
  const { href } = parseLink(address);
  if (!href) return address;
  const url = new URL(href);
  const params = { platform: 'app', appVersion: getAppVersionNumber(), os, language };
  for (const [name, value] of Object.entries(params)) {
    if (value !== undefined) url.searchParams.set(name, String(value));
  }
  return url.href;
}
