import type * as phone from './font';

// Always uses the system font, so that the browser picks the character forms for the page's language.
export const getFontStyle: typeof phone.getFontStyle = (_, fontWeight) => ({
  fontFamily: 'System',
  fontWeight,
});

export const systemFont: typeof phone.systemFont = {};

({ getFontStyle, systemFont }) satisfies typeof phone;
