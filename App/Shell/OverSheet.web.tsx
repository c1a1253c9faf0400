import type * as phone from './OverSheet';

/** Browsers show all of it above the screens. */
export const OverSheet = () => null;

({ OverSheet }) satisfies typeof phone;
