import type * as phone from './appTouch';

/**
 * Does nothing in browsers. On iOS, a touch in the app proves that no video is in full screen. In browsers, it proves
 * nothing, as the app also receives the touches in a full-screen video.
 */
export const emitAppTouch = () => {};

export const onAppTouch = () => () => {};

({ emitAppTouch, onAppTouch }) satisfies typeof phone;
