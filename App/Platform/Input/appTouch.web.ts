import type * as phone from './appTouch';

/** In a browser a film that fills the screen is still part of the page, and so are the touches on it. */
export const emitAppTouch = () => {};

export const onAppTouch = () => () => {};

({ emitAppTouch, onAppTouch }) satisfies typeof phone;
