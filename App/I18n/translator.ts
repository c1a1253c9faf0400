import { useCallback, useSyncExternalStore } from 'react';
import { setPageLanguage } from '@/Platform/BrowserOnly/pageLanguage';
import { LANGUAGE_CURRENT, LANGUAGE_SETTING, type Language } from './LanguageConstants';
import { screenReaderTexts } from './screenReaderTexts';
import { getSystemLanguage } from './systemLanguage';
import { texts } from './texts';
import { textsByScript } from './textsByScript';

const table = { ...screenReaderTexts, ...texts, ...textsByScript };

type TextKey = keyof typeof table;

type Simplified<Entry> = Entry extends readonly [infer Text, string] ? Text : Entry;
type NamesIn<Text> = Text extends `${string}%{${infer Name}}${infer Rest}`
  ? Name | NamesIn<Rest>
  : never;
type Names<Key extends TextKey> = NamesIn<Simplified<(typeof table)[Key]>>;

/** Keys of texts without parameters: for data tables, and for properties that name a text. */
export type PlainTextKey = { [Key in TextKey]: Names<Key> extends never ? Key : never }[TextKey];

/** Keys of texts that show a number and nothing else that changes. */
export type CountTextKey = {
  [Key in TextKey]: Key extends PlainTextKey ? never : Names<Key> extends 'count' ? Key : never;
}[TextKey];

export interface Translate {
  (key: PlainTextKey): string;
  <Key extends Exclude<TextKey, PlainTextKey>>(
    key: Key,
    values: Record<Names<Key>, string | number>,
  ): string;
}

type Values = Readonly<Record<string, string | number>>;

function translate(language: Language, key: TextKey, values?: Values): string {
  const entry: string | readonly [string, string] = table[key];
  const text = typeof entry === 'string' ? entry : entry[language === LANGUAGE_CURRENT.TW ? 1 : 0];
  return values ? text.replace(/%\{(\w+)\}/g, (_, name) => String(values[name])) : text;
}

let locale = getSystemLanguage(LANGUAGE_SETTING.SYSTEM);
setPageLanguage(locale);
const listeners = new Set<() => void>();

export const getLocale = () => locale;

/** The worker of the language slice calls this; everybody else changes the slice. */
export function setLocale(language: Language) {
  locale = language;
  setPageLanguage(language);
  for (const listener of listeners) listener();
}

/** The text in the language of this moment: `t('cancel')`, `t('minuteAgo', { count: 5 })`. */
export const t: Translate = (key: TextKey, values?: Values) => translate(locale, key, values);

/** `t` for components: they draw again when the language changes. */
export function useTranslate(): Translate {
  const language = useSyncExternalStore(listen, getLocale);
  return useCallback(
    (key: TextKey, values?: Values) => translate(language, key, values),
    [language],
  );
}

function listen(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
