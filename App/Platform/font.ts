import type { TextStyle } from 'react-native';
import { os } from './os';

type Font = Required<Pick<TextStyle, 'fontFamily' | 'fontWeight'>>;

/**
 * The style fields of a font. Android draws one that is named either regular or bold, and its Chinese
 * letters seldom have anything between the two.
 */
export const font = (fontFamily: string, fontWeight: '300' | '400' | '500' | '600'): Font => ({
  fontFamily,
  fontWeight: os === 'android' && fontWeight > '400' ? 'bold' : fontWeight,
});
