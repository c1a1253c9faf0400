import type * as phone from './locale';

/** Doesn't use `expo-localization`: it also determines number formats, which delays the launch on slow phones. */
export const getDeviceLocale: typeof phone.getDeviceLocale = () => navigator.language;

({ getDeviceLocale }) satisfies typeof phone;
