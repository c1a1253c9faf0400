/*
 * Builds the light and the dark theme once, when the module loads. For each palette, it binds one
 * text style function, derives the shared styles from it and puts both into the theme next to the
 * palette. The colors are copied into the styles at that moment, so switching the appearance means
 * reading from the other theme object.
 */
import { getTypefaceStyle } from './getTypefaceStyle';
import { Metrics } from './Metrics';
import { darkColors, lightColors, type Palette } from './palettes';
import {
  TextSizeOptions,
  type TextStyleBuilder,
  TextWeightOptions,
  textStyleFactory,
} from './textStyles';

export type ThemeName = 'light' | 'dark';

/** The light or the dark theme. */
export type Theme = {
  readonly name: ThemeName;
  readonly colors: Palette;
  readonly style: SharedStyles;
  readonly textStyleFactory: TextStyleBuilder;
  /** Returns the value for this theme: `getValue({ light: 'white', dark: 'black' })`. */
  getValue<Value>(values: Readonly<Record<ThemeName, Value>>): Value;
};

/**
 * Inferred from the function below, so a style added there appears in `Theme` without a second
 * declaration.
 */
type SharedStyles = ReturnType<typeof createSharedStyles>;

/**
 * `as const` keeps the literal type; a plain `string` wouldn't fit the `textAlign` of a text
 * style.
 */
const justify = { textAlign: 'justify' } as const;

/**
 * The later entry wins in these spreads, so overrides stand after `createTextStyle`. `error`
 * starts with the primary color and ends with `colors.alert`; `h1` swaps the regular typeface for
 * the medium one. Sizes that TextSizeOptions lacks, such as 18/30 in `body03ArticleLead`, are
 * written out after the spread.
 */
const createSharedStyles = (createTextStyle: TextStyleBuilder, colors: Palette) => ({
  h1: {
    ...createTextStyle({ size: TextSizeOptions.h1 }),
    ...getTypefaceStyle('PingFangSC-Medium'),
  },
  h3: createTextStyle({ size: TextSizeOptions.h3 }),
  p1: { ...createTextStyle({ size: TextSizeOptions.p1 }), ...justify },
  p1Dim: { ...createTextStyle({ size: TextSizeOptions.p1, color: 'secondary' }), ...justify },
  p1Heavy: createTextStyle({ size: TextSizeOptions.p1, weight: TextWeightOptions.bold }),
  p2: createTextStyle({ size: TextSizeOptions.p2 }),
  p2Dim: createTextStyle({ size: TextSizeOptions.p2, color: 'secondary2' }),
  p3: createTextStyle({ size: TextSizeOptions.p3 }),
  p3Dim: createTextStyle({ size: TextSizeOptions.p3 }),
  meta1: {
    ...createTextStyle({ color: 'secondary' }),
    ...justify,
    fontSize: 14,
    lineHeight: 24,
  },
  error: { ...createTextStyle({ size: TextSizeOptions.p3 }), color: colors.alert },
  body03ArticleLead: {
    ...createTextStyle({ weight: TextWeightOptions.light }),
    ...justify,
    fontSize: 18,
    lineHeight: 30,
  },
  link: { ...justify, color: colors.link },
  tip03Link: {
    ...createTextStyle({ color: 'link' }),
    textAlign: 'right',
    fontSize: 14,
    lineHeight: 20,
  } as const,

  divider: { height: Metrics.dividerHeight, backgroundColor: colors.divider },
  listItem: {
    container: {
      flex: 1,
      borderBottomWidth: 2,
      borderBottomColor: colors.divider,
      paddingVertical: Metrics.listItem.containerVerticalMargin,
      backgroundColor: colors.foreground,
    },
  },
  /** Default header options. Screens can override them. */
  navigationBarStyle: {
    headerStyle: { backgroundColor: colors.foreground },
    headerTitleStyle: { color: colors.primaryText },
    headerTintColor: colors.primaryText,
    headerBackButtonDisplayMode: 'minimal',
    // Disables the glass background that iOS 26 adds to header buttons.
    headerLeftBackgroundVisible: false,
    headerRightBackgroundVisible: false,
  } as const,
});

/**
 * The shared styles and the users of the theme get the same text style function, so both draw from
 * one palette.
 */
function createTheme(name: ThemeName, colors: Palette): Theme {
  const createTextStyle = textStyleFactory(colors);
  return {
    name,
    colors,
    style: createSharedStyles(createTextStyle, colors),
    textStyleFactory: createTextStyle,
    getValue: (values) => values[name],
  };
}

/**
 * The Record type makes the compiler demand a theme for every ThemeName.
 */
export const appearanceThemes: Readonly<Record<ThemeName, Theme>> = {
  light: createTheme('light', lightColors),
  dark: createTheme('dark', darkColors),
};
