import { pageOrigin } from '../BrowserOnly/pageOrigin';
import type * as phone from './cookies';

/** Reads or clears the cookies of other hosts. Browsers don't allow this, so the mocked backends do it. */
const fetchSandboxCookieApi = (request?: RequestInit) =>
  fetch(`${pageOrigin}/_sandbox/cookies`, request);

export async function getCookies(url: string) {
  const cookies: Record<string, Record<string, string>> = await (
    await fetchSandboxCookieApi()
  ).json();
  return cookies[new URL(url).hostname] ?? {};
}

export async function clearCookies() {
  // Skip the request in unit tests, which have no server.
  if (pageOrigin) await fetchSandboxCookieApi({ method: 'POST', body: '{}' });
}

/** Only clears cookies: browsers don't let the app clear the storage and caches of other hosts. */
export const clearWebData = clearCookies;

({ getCookies, clearCookies, clearWebData }) satisfies typeof phone;
