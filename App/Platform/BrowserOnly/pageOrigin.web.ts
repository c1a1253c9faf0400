import type * as phone from './pageOrigin';

export const pageOrigin = globalThis.location?.origin ?? null;

({ pageOrigin }) satisfies typeof phone;
