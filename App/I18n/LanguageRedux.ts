/*
 * Holds the language state: `setting` is what was chosen, possibly "system", and `current` is the
 * language in effect. The actions here change one field at a time, so a new setting reaches
 * `current` only through the language saga.
 */
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import {
  LANGUAGE_CURRENT,
  LANGUAGE_SETTING,
  type Language,
  type LanguageSetting,
} from './LanguageConstants';

/**
 * The casts widen the literal types; without them, the fields would accept nothing but their
 * initial values.
 */
const INITIAL_STATE = defineRecord('LanguageRecord', {
  setting: LANGUAGE_SETTING.SYSTEM as LanguageSetting,
  current: LANGUAGE_CURRENT.ZH as Language,
  isRedDotMeEnabled: false,
  isRedDotAccountSettingEnabled: false,
  isRedDotLanguageSettingEnabled: false,
})();

export const LanguageState = defineSlice(
  { key: 'language', initial: INITIAL_STATE, stored: {}, resetOn: 'nothing' },
  (on, sets) => ({
    updateCurrentLanguage: sets('current'),
    updateCurrentSetting: sets('setting'),
    setRedDotMeUnable: on(undefined, (state) => state.set('isRedDotMeEnabled', false)),
    setRedDotAccountSettingUnable: on(undefined, (state) =>
      state.set('isRedDotAccountSettingEnabled', false),
    ),
    setRedDotLanguageSettingUnable: on(undefined, (state) =>
      state.set('isRedDotLanguageSettingEnabled', false),
    ),
  }),
);

export const { Actions: LanguageActions } = LanguageState;

/**
 * Adds the slice to the type of the whole store. The name must match the slice's `key`.
 */
declare module '@/Store/state' {
  interface StoreState {
    language: typeof INITIAL_STATE;
  }
}
