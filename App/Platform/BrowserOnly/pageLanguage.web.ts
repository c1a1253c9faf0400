import type * as phone from './pageLanguage';

export function setPageLanguage(language: string) {
  if (globalThis.document) document.documentElement.lang = language;
}

({ setPageLanguage }) satisfies typeof phone;
