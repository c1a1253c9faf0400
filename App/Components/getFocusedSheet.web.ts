import type * as phone from './getFocusedSheet';

/** Returns null, because `Overlays` covers all screens in browsers. */
export const getFocusedSheet: typeof phone.getFocusedSheet = () => null;

({ getFocusedSheet }) satisfies typeof phone;
