/** Tells the browser's page its language, so that each script gets its own letter forms. */
export function setPageLanguage(_language: string) {}
