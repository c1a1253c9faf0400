import type * as phone from './locale';

/** The phones' library also looks up how numbers are written, which takes a slow phone long at the start. */
export const getDeviceLocale: typeof phone.getDeviceLocale = () => navigator.language;

({ getDeviceLocale }) satisfies typeof phone;
