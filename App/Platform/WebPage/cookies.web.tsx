import { pageOrigin } from '../BrowserOnly/pageOrigin';
import type * as phone from './cookies';

/**
 * Browsers don't let the app read cookies of other hosts, but the sandbox serves these
 * hosts and knows their cookies.
 */
const cookieJar = (request?: RequestInit) => fetch(`${pageOrigin}/_sandbox/cookies`, request);

export async function getCookies(url: string) {
  const cookies: Record<string, Record<string, string>> = await (await cookieJar()).json();
  return cookies[new URL(url).hostname] ?? {};
}

export async function clearCookies() {
  // Unit tests have no server.
  if (pageOrigin) await cookieJar({ method: 'POST', body: '{}' });
}

/** Browsers don't let the app clear other data of other hosts. */
export const clearWebData = clearCookies;

({ getCookies, clearCookies, clearWebData }) satisfies typeof phone;
