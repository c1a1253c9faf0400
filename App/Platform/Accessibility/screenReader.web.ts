import type * as phone from './screenReader';

/** Browsers don't expose whether a screen reader is running. */
export const useIsScreenReaderEnabled = () => false;

({ useIsScreenReaderEnabled }) satisfies typeof phone;
