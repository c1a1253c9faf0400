import type * as phone from './getFocusedSheet';

/** Returns null, because browsers show `Overlays` above all screens. Sheets then don't need their own overlays. */
export const getFocusedSheet: typeof phone.getFocusedSheet = () => null;

({ getFocusedSheet }) satisfies typeof phone;
