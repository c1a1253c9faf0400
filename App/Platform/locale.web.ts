import type * as phone from './locale';

/** Doesn't use `expo-localization`, which would delay the launch on slow phones. */
export const getDeviceLocale: typeof phone.getDeviceLocale = () => navigator.language;

({ getDeviceLocale }) satisfies typeof phone;
