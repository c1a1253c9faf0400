import type * as phone from './SheetOverlays';

/** Browsers show all of it above the screens. */
export const SheetOverlays = () => null;

({ SheetOverlays }) satisfies typeof phone;
