import type * as phone from './needsBackButton';

/** Always true in browsers, where the stack has no back button of its own. */
export const needsBackButton: typeof phone.needsBackButton = () => true;
