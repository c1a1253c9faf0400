import type * as phone from './appTouch';

/** In browsers, a touch doesn't show that full screen has ended, as the app also receives touches in the video. */
export const emitAppTouch = () => {};

export const onAppTouch = () => () => {};

({ emitAppTouch, onAppTouch }) satisfies typeof phone;
