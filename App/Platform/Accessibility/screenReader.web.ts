import type * as phone from './screenReader';

/** Always false: browsers don't expose whether a screen reader is running. */
export const useIsScreenReaderEnabled = () => false;

({ useIsScreenReaderEnabled }) satisfies typeof phone;
