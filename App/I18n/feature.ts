/*
 * Bundles the language slice with its sagas, and on import fills `languageSlot` with a selector of
 * the current language.
 */
import { languageSlot } from '@/Backend/languageSlot';
import type { Feature } from '@/Navigation/feature';
import { LanguageState } from './LanguageRedux';
import { languageSagas } from './LanguageSagas';

languageSlot.fill((state) => state.language.current);

export const i18n: Feature = { slices: [LanguageState], sagas: languageSagas };
