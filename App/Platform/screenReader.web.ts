import type * as phone from './screenReader';

/** Browsers never tell. */
export const useIsReadOut = () => false;

({ useIsReadOut }) satisfies typeof phone;
