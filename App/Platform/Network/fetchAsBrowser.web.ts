/*
 * Passes requests straight to the browser's own `fetch`, which already sends a browser's user
 * agent.
 */
import type * as phone from './fetchAsBrowser';

export const fetchAsBrowser: typeof phone.fetchAsBrowser = (...request) => fetch(...request);

({ fetchAsBrowser }) satisfies typeof phone;
