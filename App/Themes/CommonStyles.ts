/*
 * Defines the fixed text styles of the app as a table of plain objects. A small helper builds each
 * entry from a typeface, a size, a line height and a color, plus optional extras such as
 * alignment. The colors are constants, so these styles look the same in both themes; text that
 * must adapt has to replace the color, as the search input in `ApplicationStyles` does.
 */
import type { TextStyle } from 'react-native';
import { Colors } from './Colors';
import { getTypefaceStyle, type TypefaceName } from './getTypefaceStyle';

/**
 * The order of the spreads matters: `otherStyles` comes last and wins over everything before it.
 * In `p1Heavy`, for example, `fontWeight: 'bold'` replaces a weight that the typeface style may
 * set. The line height is a required argument, so a style without one must pass `undefined`
 * explicitly, as `display16MyDate` does.
 */
const text = (
  name: TypefaceName,
  fontSize: number,
  lineHeight: number | undefined,
  color: string,
  otherStyles?: TextStyle,
) => ({ ...getTypefaceStyle(name), fontSize, lineHeight, color, ...otherStyles });

/**
 * These names must be keys of the weight table in `getTypefaceStyle`, which maps this one to
 * weight 300.
 */
const Light = 'PingFangSC-Light';
const Regular = 'PingFangSC-Regular';
/**
 * Maps to weight 500. Bold text needs an explicit `fontWeight`.
 */
const Medium = 'PingFangSC-Medium';

/**
 * `as const` keeps the literal type. As a plain `string`, the value would not fit `TextStyle`. The
 * object can be passed directly or spread together with other extras.
 */
const justify = { textAlign: 'justify' } as const;
const center = { textAlign: 'center' } as const;
const right = { textAlign: 'right' } as const;

/** Text styles that are the same in light and dark mode. All other text styles are in `Theme`. */
export const CommonStyles = {
  h1: text(Medium, 22, 32, Colors.grey100),
  h1Invert: text(Medium, 22, 32, Colors.grey700, justify),
  h3: text(Regular, 18, 24, Colors.grey100),
  h3Bold: text(Medium, 18, 24, Colors.grey100, center),
  h3Invert: text(Regular, 18, 24, Colors.grey700),
  p1: text(Regular, 16, 24, Colors.grey200, justify),
  p1Heavy: text(Medium, 16, 24, Colors.grey200, { ...justify, fontWeight: 'bold' }),
  p1Light: text(Light, 16, 24, Colors.grey200),
  p1Dim: text(Regular, 16, 24, Colors.grey400, justify),
  p1Invert: text(Regular, 16, 24, Colors.grey700, justify),
  p1Link: text(Regular, 16, 24, Colors.blue500, justify),
  p2: text(Regular, 14, 24, Colors.grey200),
  p2Dim: text(Regular, 14, 24, Colors.grey400),
  p2Invert: text(Regular, 14, 24, '#f0f2f4', justify),
  p2Link: text(Regular, 14, 24, Colors.blue600, center),
  p3Dim: text(Regular, 12, 16, Colors.grey400),
  p3Link: text(Regular, 12, 16, Colors.blue600),
  meta1: text(Regular, 14, 16, Colors.grey400),
  error: text(Regular, 12, 16, Colors.radicalRed),

  header01NavTitleA: text('NotoSansCJKtc-Medium', 22, 28, Colors.black1),
  header02NavTitleInvert: text(Medium, 18, 24, Colors.white, { letterSpacing: 0.5 }),
  header03ArticleTitle: text(Medium, 23, 32, Colors.black1, { letterSpacing: 1.5 }),
  header09SectionTitleInvert: text(Regular, 18, 26, Colors.steel3, justify),
  header10PhoneEmail: text(Medium, 23, 32, Colors.black1, { ...center, letterSpacing: 1 }),
  body03ArticleLead: text(Light, 18, 30, Colors.black1, justify),
  body05ArticleLink: text(Medium, 18, 30, Colors.blue500),
  body06Comment: text(Regular, 18, 24, Colors.black1),
  caption01Photo: text(Regular, 15, 22, Colors.steel3, { ...justify, letterSpacing: 1.07 }),
  btn05ArticleChannel: text(Regular, 14, 20, '#4e4e53', center),
  btn12SolidBtn: text(Regular, 18, 22, Colors.white, center),
  btn13SolidBtnSmall: text(Regular, 15, 20, Colors.white, center),
  btn14GhostBtnPrimary: text(Regular, 18, 22, Colors.blue500, center),
  btn20CellToggle: text(Regular, 15, 18, Colors.black1, right),
  display04CellPlaceHolder: text(Regular, 18, 22, Colors.silver1),
  display05CellTxtPrimary: text(Regular, 18, 22, Colors.black1),
  display06CellTxtSecondary: text(Regular, 18, 22, Colors.steel3, right),
  display09ThumbIndicator: text(Regular, 12, 16, Colors.white, right),
  display11BlankPageTxt: text(Regular, 15, 20, Colors.silver1, center),
  display13ArticleTime: text(Regular, 12, 14, Colors.steel3),
  display16MyDate: text(Regular, 13, undefined, Colors.black1, right),
  display18Guidance: text(Regular, 18, 22, Colors.steel2, center),
  loginMessage: text(Regular, 16, 24, Colors.grey200, center),
  tip01Description: text(Regular, 14, 20, Colors.steel3, justify),
  tip2DescriptionDim: text(Regular, 14, 20, Colors.silver1, justify),
  tip05MenuA: text('NotoSansCJKtc', 14, 20, Colors.black1),
};
