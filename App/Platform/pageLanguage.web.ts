/*
 * Sets the page's `lang` attribute, and does nothing where no `document` exists.
 */
import type * as phone from './pageLanguage';

export function showPageLanguage(language: string) {
  if (globalThis.document) document.documentElement.lang = language;
}

({ showPageLanguage }) satisfies typeof phone;
