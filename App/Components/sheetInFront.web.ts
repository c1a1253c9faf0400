import type * as phone from './sheetInFront';

/** What is drawn above the screens of a browser lies over them all. */
export const sheetInFront: typeof phone.sheetInFront = () => null;

({ sheetInFront }) satisfies typeof phone;
