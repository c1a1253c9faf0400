import type * as phone from './locale';

/** The phones' library also looks up how numbers are written, which takes a slow phone long at the start. */
export const deviceLocale: typeof phone.deviceLocale = () => navigator.language;

({ deviceLocale }) satisfies typeof phone;
