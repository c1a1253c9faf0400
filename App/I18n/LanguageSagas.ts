/*
 * Carries a language change from the store to the translator. A new setting is resolved to a
 * language and dispatched as `updateCurrentLanguage`, which triggers the other saga.
 */
import type { ActionOf } from '@/Store/action';
import { call, put } from '@/Store/effects';
import { takeLatest } from '@/Store/sagas';
import { LanguageActions } from './LanguageRedux';
import { getSystemLanguage } from './systemLanguage';
import { setLocale } from './translator';

/**
 * The translator keeps its locale outside the store, so it has to be told separately.
 */
function* updateCurrentLanguage({
  current,
}: ActionOf<typeof LanguageActions.updateCurrentLanguage>) {
  yield* call(setLocale, current);
}

function* updateLanguageSetting({
  setting,
}: ActionOf<typeof LanguageActions.updateCurrentSetting>) {
  yield* put(LanguageActions.updateCurrentLanguage(getSystemLanguage(setting)));
}

export const languageSagas = [
  takeLatest(LanguageActions.updateCurrentLanguage, updateCurrentLanguage),
  takeLatest(LanguageActions.updateCurrentSetting, updateLanguageSetting),
];
