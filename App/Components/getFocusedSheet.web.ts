import type * as phone from './getFocusedSheet';

/** Always null: in browsers, `Overlays` covers all screens. */
export const getFocusedSheet: typeof phone.getFocusedSheet = () => null;

({ getFocusedSheet }) satisfies typeof phone;
