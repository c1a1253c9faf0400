import type * as phone from './announce';

/** Browsers announce live regions by themselves. */
export const announce = () => {};

({ announce }) satisfies typeof phone;
