/*
 * Draws SVG pictures around a Phosphor icon. `signed` fixes size and corner radius and returns a
 * function from name to picture, which gives undefined if the icon doesn't exist.
 */
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

/** A sign of the icon package on a ground of its colour: "puzzle-piece-2f7d6b". */
const signed = (width: number, height: number, corner: number) => (name: string) => {
  // The last hyphen separates the colour: "puzzle-piece" and "2f7d6b".
  const [, sign = '', colour] = /^([a-z-]+)-([0-9a-f]{6})$/.exec(name) ?? [];
  const file = fileURLToPath(
    import.meta.resolve(`@phosphor-icons/core/duotone/${sign}-duotone.svg`),
  );
  if (!existsSync(file)) return;
  // Removes the outer tags so that the shapes can sit in a group with its own transform.
  const lines = readFileSync(file, 'utf8').replace(/<\/?svg[^>]*>/g, '');
  // The icon takes 62% of the height, centred. For 160 × 160 that is 99.2, offset by 30.4 and
  // scaled by 0.3875 from the icon's 256 units.
  const size = height * 0.62;
  const place = `translate(${(width - size) / 2} ${(height - size) / 2}) scale(${size / 256})`;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
<defs><clipPath id="edge"><rect width="${width}" height="${height}" rx="${corner}"/></clipPath></defs>
<g clip-path="url(#edge)"><rect width="${width}" height="${height}" fill="#${colour}"/>
<g fill="#fff" opacity="0.14"><circle cx="${width * 0.12}" cy="${height * 0.1}" r="${height * 0.42}"/><circle cx="${width * 0.9}" cy="${height * 0.95}" r="${height * 0.5}"/></g></g>
<g fill="#fff" transform="${place}">${lines}</g></svg>`;
};

/** What a publisher would paint with words. */
export const offer = signed(500, 376, 0);
export const serviceIcon = signed(160, 160, 44);
