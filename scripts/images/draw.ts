import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

/** An SVG image with its size in points. It can be rendered at any density. */
export type Drawing = { width: number; height: number; markup: string };

export type ChineseScript = 'hans' | 'hant';

export const colors = {
  accent: '#F79914',
  accentDeep: '#E27E00',
  cream: '#FFF1DC',
  ink: '#1A1E28',
  paper: '#F2F3F5',
  /** For images that the app doesn't tint. This gray has enough contrast on light and dark backgrounds. */
  grey: '#7B828E',
  white: '#FFFFFF',
  red: '#FF495C',
  green: '#2FA36B',
  blue: '#3D6DF2',
  violet: '#8A63E8',
} as const;

export const createDrawing = (width: number, height: number, ...parts: string[]): Drawing => ({
  width,
  height,
  markup: parts.join(''),
});

export const drawGroup = (transform: string, ...parts: string[]): string =>
  `<g transform="${transform}">${parts.join('')}</g>`;

export const drawBox = (
  [x, y, width, height]: readonly [x: number, y: number, width: number, height: number],
  fill: string,
  radius = 0,
  extraAttributes = '',
): string =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}" ${extraAttributes}/>`;

export const drawDisc = (
  x: number,
  y: number,
  radius: number,
  fill: string,
  extraAttributes = '',
): string => `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}" ${extraAttributes}/>`;

export const drawLine = (path: string, color: string, width: number): string =>
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

type Stop = readonly [color: string, opacity?: number];

/** Defines a gradient. Shapes of the same image use it as `url(#id)`. */
export function defineGradient(
  id: string,
  stops: readonly Stop[],
  direction = 'x2="0" y2="1"',
): string {
  const steps = stops.map(
    ([color, opacity = 1], index) =>
      `<stop offset="${index / (stops.length - 1)}" stop-color="${color}" stop-opacity="${opacity}"/>`,
  );
  return `<defs><linearGradient id="${id}" ${direction}>${steps.join('')}</linearGradient></defs>`;
}

type TextStyle = {
  color?: string;
  bold?: boolean;
  anchor?: 'start' | 'middle' | 'end';
  spacing?: number;
  script?: ChineseScript;
};

export function text(
  content: string,
  [x, baseline, size]: readonly [x: number, baseline: number, size: number],
  { color = colors.ink, bold, anchor = 'middle', spacing = 0, script = 'hans' }: TextStyle = {},
): string {
  const family = `Noto Sans CJK ${script === 'hans' ? 'SC' : 'TC'}`;
  return `<text x="${x}" y="${baseline}" font-family="${family}" font-size="${size}" font-weight="${bold ? 700 : 400}" text-anchor="${anchor}" letter-spacing="${spacing}" fill="${color}">${content}</text>`;
}

type GlyphStyle = {
  weight?: 'regular' | 'bold' | 'fill' | 'duotone';
  /** The fill color of the shaded part of a duotone icon. Defaults to the line color at 20% opacity. */
  shade?: string;
};

/** An icon from the icon package, `size` wide and high, with its top left corner at x, y. */
export function drawGlyph(
  iconName: string,
  [x, y, size]: readonly [x: number, y: number, size: number],
  color: string,
  { weight = 'regular', shade }: GlyphStyle = {},
): string {
  const file = weight === 'regular' ? iconName : `${iconName}-${weight}`;
  const source = import.meta.resolve(`@phosphor-icons/core/${weight}/${file}.svg`);
  const paths = readFileSync(fileURLToPath(source), 'utf8').replace(/<\/?svg[^>]*>/g, '');
  return drawGroup(
    `translate(${x} ${y}) scale(${size / 256})`,
    `<g fill="${color}">${shade ? paths.replace('opacity="0.2"', `fill="${shade}"`) : paths}</g>`,
  );
}

/** One icon on a transparent background. `inner` is the icon's size if it is smaller than the image. */
export function icon(
  iconName: string,
  size: number,
  color: string,
  { inner = size, ...style }: GlyphStyle & { inner?: number } = {},
): Drawing {
  const edge = (size - inner) / 2;
  return createDrawing(size, size, drawGlyph(iconName, [edge, edge, inner], color, style));
}

/** A white icon on a colored circle. */
export const badge = (iconName: string, size: number, color: string): Drawing =>
  createDrawing(
    size,
    size,
    drawDisc(size / 2, size / 2, size / 2, color),
    drawGlyph(iconName, [size * 0.2, size * 0.2, size * 0.6], colors.white, { weight: 'fill' }),
  );
