import { getDeviceLocale } from '@/Platform/locale';
import {
  LANGUAGE_CURRENT,
  LANGUAGE_SETTING,
  type Language,
  type LanguageSetting,
} from './LanguageConstants';

/** Returns the language for a setting. "system" follows the device. */
export function getSystemLanguage(setting: LanguageSetting): Language {
  const tag = setting === LANGUAGE_SETTING.SYSTEM ? getDeviceLocale() : setting;
  return /zh/.test(tag) && /Hant|HK|TW/.test(tag) ? LANGUAGE_CURRENT.TW : LANGUAGE_CURRENT.ZH;
}

/** Checks whether the device language differs from the app's language. If so, also returns the device language. */
export function shouldUpdateSystemLanguage({
  current,
}: {
  current: Language;
}): { isShouldUpdate: true; language: Language } | { isShouldUpdate: false } {
  const language = getSystemLanguage(LANGUAGE_SETTING.SYSTEM);
  return language === current ? { isShouldUpdate: false } : { isShouldUpdate: true, language };
}
