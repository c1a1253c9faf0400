import type * as phone from './needsBackButton';

/** Phones' own arrows speak the reader's language; the one that a browser gets speaks English. */
export const needsBackButton: typeof phone.needsBackButton = () => true;
