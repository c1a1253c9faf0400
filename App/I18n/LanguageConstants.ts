/**
 * Defines the two languages and the settings that select them; the types follow from the objects.
 */
export const LANGUAGE_CURRENT = { ZH: 'zh-Hans', TW: 'zh-Hant-TW' } as const;
export const LANGUAGE_SETTING = { SYSTEM: 'system', ...LANGUAGE_CURRENT } as const;

export type Language = (typeof LANGUAGE_CURRENT)[keyof typeof LANGUAGE_CURRENT];
export type LanguageSetting = (typeof LANGUAGE_SETTING)[keyof typeof LANGUAGE_SETTING];
