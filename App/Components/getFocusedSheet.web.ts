import type * as phone from './getFocusedSheet';

/** What is drawn above the screens of a browser lies over them all. */
export const getFocusedSheet: typeof phone.getFocusedSheet = () => null;

({ getFocusedSheet }) satisfies typeof phone;
