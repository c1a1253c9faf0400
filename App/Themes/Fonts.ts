/*
 * Defines a few shared font sizes and two theme-independent text styles, without colors.
 */
import { getTypefaceStyle } from './getTypefaceStyle';

export const Fonts = {
  size: { h1: 23, h2: 20, medium: 15 },
  style: {
    h1: { ...getTypefaceStyle('PingFang HK'), fontSize: 23, lineHeight: 36, letterSpacing: 1 },
    normal: { ...getTypefaceStyle('PingFang HK'), fontSize: 18, lineHeight: 25 },
  },
} as const;
