import type { ActionOf } from '@/Store/action';
import { call, put } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { LanguageActions } from './LanguageRedux';
import { getSystemLanguage } from './systemLanguage';
import { setLocale } from './translator';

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

export const languageWorkers = [
  latest(LanguageActions.updateCurrentLanguage, updateCurrentLanguage),
  latest(LanguageActions.updateCurrentSetting, updateLanguageSetting),
];
