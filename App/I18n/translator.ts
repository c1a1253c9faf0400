/*
 * Looks up texts by key and fills in their parameters, with types that make a missing parameter a
 * compile error. The current language is a module variable that starts from the device language
 * and is changed by `setLocale`. Plain code reads it through `t` at the time of the call, while
 * components subscribe through `useTranslate` and render again on a change.
 */
import { useCallback, useSyncExternalStore } from 'react';
import { setPageLanguage } from '@/Platform/BrowserOnly/pageLanguage';
import { LANGUAGE_CURRENT, LANGUAGE_SETTING, type Language } from './LanguageConstants';
import { screenReaderTexts } from './screenReaderTexts';
import { getSystemLanguage } from './systemLanguage';
import { texts } from './texts';
import { textsByScript } from './textsByScript';

/**
 * If a key occurs twice, the later spread wins.
 */
const allTexts = { ...screenReaderTexts, ...texts, ...textsByScript };

type TextKey = keyof typeof allTexts;

type Simplified<Entry> = Entry extends readonly [infer Text, string] ? Text : Entry;
/**
 * Walks through the text recursively: "%{name} … %{count}" gives `'name' | 'count'`, and a text
 * without placeholders gives `never`.
 */
type ParameterNamesIn<Text> = Text extends `${string}%{${infer Name}}${infer Rest}`
  ? Name | ParameterNamesIn<Rest>
  : never;
type ParameterNames<Key extends TextKey> = ParameterNamesIn<Simplified<(typeof allTexts)[Key]>>;

/** Keys of texts without parameters. */
export type PlainTextKey = {
  [Key in TextKey]: ParameterNames<Key> extends never ? Key : never;
}[TextKey];

/** Keys of texts whose only parameter is `count`. */
export type CountTextKey = {
  /**
   * Plain keys are ruled out first, since `never` also extends 'count'.
   */
  [Key in TextKey]: Key extends PlainTextKey
    ? never
    : ParameterNames<Key> extends 'count'
      ? Key
      : never;
}[TextKey];

export interface Translate {
  (key: PlainTextKey): string;
  <Key extends Exclude<TextKey, PlainTextKey>>(
    key: Key,
    values: Record<ParameterNames<Key>, string | number>,
  ): string;
}

type Values = Readonly<Record<string, string | number>>;

function translate(language: Language, key: TextKey, values?: Values): string {
  const entry: string | readonly [string, string] = allTexts[key];
  // An entry is one string for both scripts or a pair with simplified first.
  const text = typeof entry === 'string' ? entry : entry[language === LANGUAGE_CURRENT.TW ? 1 : 0];
  return values ? text.replace(/%\{(\w+)\}/g, (_, name) => String(values[name])) : text;
}

let locale = getSystemLanguage(LANGUAGE_SETTING.SYSTEM);
setPageLanguage(locale);
const listeners = new Set<() => void>();

export const getLocale = () => locale;

/** Sets the language of `t`. Only for the language saga. To change the language, dispatch `updateCurrentLanguage`. */
export function setLocale(language: Language) {
  locale = language;
  setPageLanguage(language);
  // Listeners run after `locale` is set, because React compares the new `getLocale()` with the
  // last one to decide on a render.
  for (const listener of listeners) listener();
}

/** Returns a text in the current language: `t('cancel')`, `t('minuteAgo', { count: 5 })`. */
export const t: Translate = (key: TextKey, values?: Values) => translate(locale, key, values);

/** Returns `t`. The component re-renders when the language changes. */
export function useTranslate(): Translate {
  const language = useSyncExternalStore(subscribe, getLocale);
  // The function changes only with the language, so memoized values and effects that depend on it
  // are refreshed exactly then.
  return useCallback(
    (key: TextKey, values?: Values) => translate(language, key, values),
    [language],
  );
}

/**
 * Defined outside the hook to keep its identity; a new function on each render would make React
 * subscribe again.
 */
function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
