import type * as phone from './SheetOverlays';

/** In browsers, `Overlays` covers all screens. */
export const SheetOverlays = () => null;

({ SheetOverlays }) satisfies typeof phone;
