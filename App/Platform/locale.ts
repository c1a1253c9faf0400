import { getLocales } from 'expo-localization';

/** The language tag of the user's preferred language, e.g. "zh-Hant-HK". */
export const getDeviceLocale = (): string => getLocales()[0]?.languageTag ?? 'en';
