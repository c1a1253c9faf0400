import type * as phone from './screenReader';

/** Browsers never tell. */
export const useIsScreenReaderEnabled = () => false;

({ useIsScreenReaderEnabled }) satisfies typeof phone;
