import type * as phone from './font';

// Always uses the system font, so that the browser picks the character forms for the page's language.
export const font: typeof phone.font = (_, fontWeight) => ({ fontFamily: 'System', fontWeight });

export const systemFont: typeof phone.systemFont = {};

({ font, systemFont }) satisfies typeof phone;
