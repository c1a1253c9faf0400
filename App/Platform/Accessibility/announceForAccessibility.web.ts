import type * as phone from './announceForAccessibility';

/** No-op: screen readers announce the live regions of web pages automatically. */
export const announceForAccessibility = () => {};

({ announceForAccessibility }) satisfies typeof phone;
