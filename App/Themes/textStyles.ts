/*
 * Builds React Native text styles from a size, a palette color and a weight. A theme first binds
 * its palette to the factory. The function it gets back merges typeface, color, size and weight in
 * that order, so a weight replaces the default typeface.
 */
import type { TextStyle } from 'react-native';
import { getTypefaceStyle } from './getTypefaceStyle';
import type { Palette } from './palettes';

export const TextSizeOptions = {
  h1: { fontSize: 22, lineHeight: 32 },
  h3: { fontSize: 18, lineHeight: 24 },
  p1: { fontSize: 16, lineHeight: 24 },
  p2: { fontSize: 14, lineHeight: 24 },
  p3: { fontSize: 12, lineHeight: 16 },
} as const;

/**
 * `regular` also justifies the text, while leaving out the weight gives the same typeface without
 * `textAlign`.
 */
export const TextWeightOptions = {
  regular: { ...getTypefaceStyle('PingFangSC-Regular'), textAlign: 'justify' },
  light: getTypefaceStyle('PingFangSC-Light'),
  bold: getTypefaceStyle('PingFangSC-Medium'),
} as const satisfies Record<string, TextStyle>;

const colorKeys = {
  primary: 'primaryText',
  secondary: 'secondaryText',
  secondary2: 'secondaryText2',
  highlight: 'highlight',
  link: 'link',
} as const satisfies Record<string, keyof Palette>;

type Options = {
  size?: (typeof TextSizeOptions)[keyof typeof TextSizeOptions];
  color?: keyof typeof colorKeys;
  weight?: (typeof TextWeightOptions)[keyof typeof TextWeightOptions];
};

/** Returns a function that creates text styles with the colors of a theme. */
export const textStyleFactory =
  (colors: Palette) =>
  ({ size, color = 'primary', weight }: Options) => ({
    ...getTypefaceStyle('PingFangSC-Regular'),
    color: colors[colorKeys[color]],
    ...size,
    ...weight,
  });

export type TextStyleBuilder = ReturnType<typeof textStyleFactory>;
