/*
 * Forwards requests unchanged, as a browser's `fetch` already sends a browser's user agent.
 */
import type * as phone from './fetchWithBrowserUserAgent';

export const fetchWithBrowserUserAgent: typeof phone.fetchWithBrowserUserAgent = (...request) =>
  fetch(...request);

({ fetchWithBrowserUserAgent }) satisfies typeof phone;
