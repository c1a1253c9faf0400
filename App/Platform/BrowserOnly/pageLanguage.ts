/** Browsers only: sets the `lang` attribute of the page, so that Chinese characters have the right regional forms. */
export function setPageLanguage(_language: string) {}
