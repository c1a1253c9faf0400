import type { TextStyle } from 'react-native';
import { os } from '../os';

type Font = Required<Pick<TextStyle, 'fontFamily' | 'fontWeight'>>;

/**
 * Returns the style properties for a font. On Android a named font is either regular or bold, so weights above 400
 * become bold.
 */
export const getFontStyle = (
  fontFamily: string,
  fontWeight: '300' | '400' | '500' | '600',
): Font => ({
  fontFamily,
  fontWeight: os === 'android' && fontWeight > '400' ? 'bold' : fontWeight,
});

/**
 * The system font. Use it for texts whose width depends on their content: otherwise Android can cut off the last
 * character if the user has chosen another font for the phone.
 */
export const systemFont: Pick<TextStyle, 'fontFamily'> =
  os === 'android' ? { fontFamily: 'sans-serif' } : {};
