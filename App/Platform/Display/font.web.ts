import type * as phone from './font';

// The system's own font, for which the browser picks the letter forms that belong to the page's language.
export const font: typeof phone.font = (_, fontWeight) => ({ fontFamily: 'System', fontWeight });

export const systemFont: typeof phone.systemFont = {};

({ font, systemFont }) satisfies typeof phone;
