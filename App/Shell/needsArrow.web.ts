import type * as phone from './needsArrow';

/** Phones' own arrows speak the reader's language; the one that a browser gets speaks English. */
export const needsArrow: typeof phone.needsArrow = () => true;
