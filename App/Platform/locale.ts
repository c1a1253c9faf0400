import { getLocales } from 'expo-localization';

/** The tag of the reader's preferred language, such as "zh-Hant-HK". */
export const getDeviceLocale = (): string => getLocales()[0]?.languageTag ?? 'en';
