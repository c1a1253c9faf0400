import type * as phone from './getFocusedSheet';

/** In browsers, `Overlays` covers all screens. */
export const getFocusedSheet: typeof phone.getFocusedSheet = () => null;

({ getFocusedSheet }) satisfies typeof phone;
