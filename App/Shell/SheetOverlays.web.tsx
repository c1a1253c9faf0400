import type * as phone from './SheetOverlays';

/** Renders nothing: in browsers, `Overlays` also covers sheets. */
export const SheetOverlays = () => null;

({ SheetOverlays }) satisfies typeof phone;
