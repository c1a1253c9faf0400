import type * as phone from './appTouch';

/** Not needed in browsers: a full-screen video is still part of the page and receives its touches. */
export const emitAppTouch = () => {};

export const onAppTouch = () => () => {};

({ emitAppTouch, onAppTouch }) satisfies typeof phone;
