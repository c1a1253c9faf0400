import type { TextStyle } from 'react-native';
import { os } from '../os';

type Font = Required<Pick<TextStyle, 'fontFamily' | 'fontWeight'>>;

/**
 * The style fields of a font. Android draws one that is named either regular or bold, and its Chinese
 * letters seldom have anything between the two.
 */
export const font = (fontFamily: string, fontWeight: '300' | '400' | '500' | '600'): Font => ({
  fontFamily,
  fontWeight: os === 'android' && fontWeight > '400' ? 'bold' : fontWeight,
});

/**
 * The phone's own font, for texts that are as wide as their letters. Android measures one that names no font in
 * its own, and draws it in the one that the reader has chosen: there the last letter may find no room.
 */
export const systemFont: Pick<TextStyle, 'fontFamily'> =
  os === 'android' ? { fontFamily: 'sans-serif' } : {};
