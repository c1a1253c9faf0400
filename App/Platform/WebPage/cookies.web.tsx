import { pageOrigin } from '../BrowserOnly/pageOrigin';
import type * as phone from './cookies';

/** A browser keeps the cookies of other hosts to itself; the sandbox, which plays the hosts, does not. */
const cookieJar = (request?: RequestInit) => fetch(`${pageOrigin}/_sandbox/cookies`, request);

export async function getCookies(url: string) {
  const cookies: Record<string, Record<string, string>> = await (await cookieJar()).json();
  return cookies[new URL(url).hostname] ?? {};
}

export async function clearCookies() {
  // Unit tests have no hosts.
  if (pageOrigin) await cookieJar({ method: 'POST', body: '{}' });
}

/** What else pages have stored, a browser keeps to itself as well. */
export const clearWebData = clearCookies;

({ getCookies, clearCookies, clearWebData }) satisfies typeof phone;
