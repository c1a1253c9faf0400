import type * as phone from './fontFamily';

// The system's own font, for which the browser picks the letter forms that belong to the page's language.
export const fontFamily: typeof phone.fontFamily = () => 'System';

({ fontFamily }) satisfies typeof phone;
