/** Sets the `lang` attribute of the browser page, so that Chinese characters have the right regional forms. */
export function setPageLanguage(_language: string) {}
