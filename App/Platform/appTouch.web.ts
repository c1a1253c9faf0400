import type * as phone from './appTouch';

/** In a browser a film that fills the screen is still part of the page, and so are the touches on it. */
export const tellTouch = () => {};

export const onAppTouch = () => () => {};

({ tellTouch, onAppTouch }) satisfies typeof phone;
