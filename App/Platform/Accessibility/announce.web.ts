import type * as phone from './announce';

/** Browsers hear of it by themselves, too. */
export const announce = () => {};

({ announce }) satisfies typeof phone;
