import {
  type ChineseScript,
  colors,
  createDrawing,
  type Drawing,
  defineGradient,
  drawBox,
  drawDisc,
  drawGroup,
  drawLine,
  text,
} from './draw.ts';

/** The logo mark, a V with the sun rising between its arms. Size: 100 × 100. */
export const drawLogoMark = (color: string): string =>
  drawLine('M17 24 50 81 83 24', color, 16) + drawDisc(50, 27, 10.5, color);

/** The wordmark, with letters of uniform line width. Size: 73 × 20. */
export const drawWordmark = (letterColor: string, accentColor: string = colors.accent): string =>
  drawLine('M1.8 2.4 9.8 18.4 17.8 2.4', accentColor, 3.1) +
  drawDisc(9.8, 3.6, 2.1, accentColor) +
  `<circle cx="25.2" cy="13" r="5.4" fill="none" stroke="${letterColor}" stroke-width="3.1"/>` +
  drawLine(
    'M35.6 18.4V7.6M35.6 12.6c0-3.2 1.9-5 4.8-5M45 18.4V7.6M45 12.2a4.6 4.6 0 0 1 9.2 0v6.2M59.8 7.6v10.8M65 7.6 72.8 18.4M72.8 7.6 65 18.4',
    letterColor,
    3.1,
  ) +
  drawDisc(59.8, 2.8, 2.1, accentColor);

/** The label "News" (in Chinese) next to the wordmark. */
const drawNewsLabel = (script: ChineseScript): string =>
  drawBox([0, 0, 16, 28], colors.accent, 3.5) +
  [...(script === 'hans' ? '新闻' : '新聞')]
    .map((character, row) =>
      text(character, [8, 12.6 + row * 11.8, 11.5], { color: colors.white, bold: true, script }),
    )
    .join('');

const createLogo = (script: ChineseScript, letterColor: string): Drawing =>
  createDrawing(
    98,
    40,
    drawGroup('translate(1 9.5)', drawWordmark(letterColor)),
    drawGroup('translate(80.5 6)', drawNewsLabel(script)),
  );

/** The mark in the middle of a square, scaled to `relativeLogoSize` of its width. */
const drawCenteredLogoMark = (size: number, relativeLogoSize: number, color: string): string =>
  drawGroup(
    `translate(${(size * (1 - relativeLogoSize)) / 2} ${(size * (1 - relativeLogoSize)) / 2 - size * relativeLogoSize * 0.03}) scale(${(size * relativeLogoSize) / 100})`,
    drawLogoMark(color),
  );

export const brand = {
  logo: createLogo('hans', colors.ink),
  logo_dark: createLogo('hans', colors.paper),
  logo_hant: createLogo('hant', colors.ink),
  logo_hant_dark: createLogo('hant', colors.paper),
  ZbLogo: createDrawing(
    160,
    96,
    drawBox([54, 0, 52, 52], colors.accent, 13),
    drawGroup('translate(61.5 6.5) scale(.37)', drawLogoMark(colors.white)),
    drawGroup('translate(27.5 64) scale(1.45)', drawWordmark(colors.grey)),
  ),
  logo_thumbDefault: createDrawing(
    64,
    64,
    drawBox([0, 0, 64, 64], colors.cream, 12),
    drawCenteredLogoMark(64, 0.62, colors.accent),
  ),
  launchCopyright: createDrawing(
    160,
    40,
    drawGroup('translate(28 6) scale(1.4)', drawWordmark(colors.grey)),
  ),
  visualLaunchScreen: createDrawing(160, 160, drawCenteredLogoMark(160, 0.8, colors.accent)),
} satisfies Record<string, Drawing>;

const createAppIcon = (size: number, relativeLogoSize: number, cornerRadius = 0): Drawing =>
  createDrawing(
    size,
    size,
    defineGradient('sky', [['#FFB03A'], ['#F28C00']]),
    drawBox([0, 0, size, size], 'url(#sky)', cornerRadius),
    drawCenteredLogoMark(size, relativeLogoSize, colors.white),
  );

/** Images that the OS shows outside the app. Each has a single file instead of one per pixel density. */
export const appDrawings = {
  icon: createAppIcon(1024, 0.7),
  // Android crops the icon to the launcher's shape. Only the middle two thirds are always visible.
  adaptive: createAppIcon(1024, 0.46),
  splash: createDrawing(400, 400, drawCenteredLogoMark(400, 0.8, colors.accent)),
  favicon: createAppIcon(48, 0.78, 11),
  // Android shows notification icons in one color and only uses their shape.
  push: createDrawing(96, 96, drawCenteredLogoMark(96, 1, colors.white)),
} satisfies Record<string, Drawing>;
