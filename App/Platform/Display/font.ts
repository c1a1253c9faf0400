import type { TextStyle } from 'react-native';
import { os } from '../os';

type Font = Required<Pick<TextStyle, 'fontFamily' | 'fontWeight'>>;

/** Returns the style of a font. On Android, named fonts are either regular or bold, so weights above 400 are bold. */
export const getFontStyle = (
  fontFamily: string,
  fontWeight: '300' | '400' | '500' | '600',
): Font => ({
  fontFamily,
  fontWeight: os === 'android' && fontWeight > '400' ? 'bold' : fontWeight,
});

/** Use the system font for texts without a fixed width. Android can cut off texts in a font chosen by the user. */
export const systemFont: Pick<TextStyle, 'fontFamily'> =
  os === 'android' ? { fontFamily: 'sans-serif' } : {};
