/** The drawing area. Images are cropped to the requested aspect ratio. */
export const WIDTH = 1200;
export const HEIGHT = 800;

/**
 * In drawing units. The y axis points down, so a smaller y is higher up in the image.
 */
type Point = readonly [x: number, y: number];
/**
 * Optional styling. The width counts only together with a stroke, and turn is in degrees,
 * clockwise.
 */
type Look = { opacity?: number; stroke?: string; width?: number; turn?: number };

/** Builds an SVG image from plain shapes and gradients. The same seed always creates the same image. */
export class Canvas {
  /**
   * Grows in call order, so a later shape covers the earlier ones.
   */
  #shapes = '';
  #gradients = '';
  #count = 0;
  /**
   * Shared by all random methods. One call more or less changes every later number, and so the
   * rest of the image.
   */
  #state: number;

  constructor(seed: string) {
    // Math.imul keeps the product within 32 bits, which a normal multiplication would exceed and
    // round.
    this.#state = [...seed].reduce((hash, letter) => {
      return Math.imul(hash ^ letter.charCodeAt(0), 16777619);
    }, 2166136261);
    // Discards five numbers, so that the hash is mixed further before a number shapes the image.
    for (let turn = 0; turn < 5; turn++) this.#next();
  }

  /** A pseudorandom number from 0 to 1, excluding 1 (xorshift). */
  #next(): number {
    this.#state ^= this.#state << 13;
    this.#state ^= this.#state >>> 17;
    this.#state ^= this.#state << 5;
    // The bit operations leave a signed number. The shift by 0 reads it as unsigned, so the result
    // can't be negative.
    return (this.#state >>> 0) / 4294967296;
  }

  between(least: number, most: number): number {
    return least + this.#next() * (most - least);
  }

  /** Returns true with this probability. */
  chance(share: number): boolean {
    return this.#next() < share;
  }

  pick<Value>(first: Value, ...others: Value[]): Value {
    // The index runs from -1 to the last of the others, and -1 finds nothing and so selects the
    // first value. With three others, 0.1 gives -1 and 0.9 gives 2.
    return others[Math.floor(this.#next() * (others.length + 1)) - 1] ?? first;
  }

  /** A vertical gradient. Colors may be transparent: "#rrggbbaa". */
  fade(...colors: string[]): string {
    return this.#gradient('linearGradient x1="0" y1="0" x2="0" y2="1"', colors);
  }

  /** A radial gradient, from the center outwards. */
  glow(...colors: string[]): string {
    return this.#gradient('radialGradient', colors);
  }

  #gradient(element: string, colors: string[]): string {
    const id = `g${this.#count++}`;
    const stops = colors.map((color, at) => {
      // SVG gets the alpha digits as a separate opacity: "88" is 136 / 255, written as 0.53.
      const opacity = color.length > 7 ? Number.parseInt(color.slice(7), 16) / 255 : 1;
      // Spreads the stops evenly, three colors at 0, 0.5 and 1. At least two colors are needed, as
      // one alone would divide 0 by 0.
      return `<stop offset="${formatSvgNumber(at / (colors.length - 1))}" stop-color="${color.slice(0, 7)}"${
        opacity < 1 ? ` stop-opacity="${opacity.toFixed(2)}"` : ''
      }/>`;
    });
    const [name] = element.split(' ');
    this.#gradients += `<${element} id="${id}">${stops.join('')}</${name}>`;
    return `url(#${id})`;
  }

  rect(x: number, y: number, width: number, height: number, fill: string, corner = 0, look?: Look) {
    const rounded = corner ? ` rx="${formatSvgNumber(corner)}"` : '';
    this.#add(
      `rect x="${formatSvgNumber(x)}" y="${formatSvgNumber(y)}" width="${formatSvgNumber(width)}" height="${formatSvgNumber(height)}"${rounded}`,
      fill,
      look,
      [x + width / 2, y + height / 2],
    );
  }

  circle(x: number, y: number, radius: number, fill: string, look?: Look) {
    this.#add(
      `circle cx="${formatSvgNumber(x)}" cy="${formatSvgNumber(y)}" r="${formatSvgNumber(radius)}"`,
      fill,
      look,
    );
  }

  ellipse(x: number, y: number, across: number, down: number, fill: string, look?: Look) {
    this.#add(
      `ellipse cx="${formatSvgNumber(x)}" cy="${formatSvgNumber(y)}" rx="${formatSvgNumber(across)}" ry="${formatSvgNumber(down)}"`,
      fill,
      look,
      [x, y],
    );
  }

  /** A polygon. */
  shape(points: readonly Point[], fill: string, look?: Look) {
    this.#add(`polygon points="${points.map(formatPoint).join(' ')}"`, fill, look);
  }

  /** A polyline. */
  line(points: readonly Point[], stroke: string, width: number, look?: Look) {
    // Stroke and width come after the spread, so they win over those in the look.
    this.#add(
      `polyline points="${points.map(formatPoint).join(' ')}" stroke-linecap="round" stroke-linejoin="round"`,
      'none',
      { ...look, stroke, width },
    );
  }

  /** An SVG path. */
  path(outline: string, fill: string, look?: Look) {
    // Rounds only numbers with a decimal point, such as 12.3456 to 12.35. Whole numbers and
    // commands stay as they are.
    this.#add(
      `path d="${outline.replace(/-?\d+\.\d+/g, (text) => formatSvgNumber(Number(text)))}"`,
      fill,
      look,
    );
  }

  /**
   * Turns happen around the middle point. Shapes that pass none turn around the top left corner of
   * the drawing area.
   */
  #add(element: string, fill: string, look: Look = {}, middle: Point = [0, 0]) {
    const { opacity = 1, stroke, width = 1, turn } = look;
    this.#shapes += `<${element} fill="${fill}"${opacity < 1 ? ` opacity="${formatSvgNumber(opacity)}"` : ''}${
      stroke ? ` stroke="${stroke}" stroke-width="${formatSvgNumber(width)}"` : ''
    }${turn ? ` transform="rotate(${formatSvgNumber(turn)} ${formatPoint(middle)})"` : ''}/>`;
  }

  svg(width: number, height: number): string {
    // Mirrors about half of the images, moving x to 1200 - x. This takes a random number, so a
    // second call can give the other orientation.
    const side = this.chance(0.5) ? '' : ` transform="matrix(-1 0 0 1 ${WIDTH} 0)"`;
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${WIDTH} ${HEIGHT}" preserveAspectRatio="xMidYMid slice"><defs>${this.#gradients}</defs><g${side}>${this.#shapes}</g></svg>`;
  }
}

const formatSvgNumber = (value: number) => String(Math.round(value * 100) / 100);
const formatPoint = ([x, y]: Point) => `${Math.round(x)},${Math.round(y)}`;
