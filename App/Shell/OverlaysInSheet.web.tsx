import type * as phone from './OverlaysInSheet';

/** Renders nothing: in browsers, `Overlays` also covers sheets. */
export const OverlaysInSheet = () => null;

({ OverlaysInSheet }) satisfies typeof phone;
