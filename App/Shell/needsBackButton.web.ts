import type * as phone from './needsBackButton';

/** The browser's stack has no back button of its own. */
export const needsBackButton: typeof phone.needsBackButton = () => true;
