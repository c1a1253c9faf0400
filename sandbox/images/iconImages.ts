/*
 * Combines a duotone Phosphor icon, a background color and an optional word into an SVG image. The
 * size and the words are fixed when a renderer is created, and the name passed to it selects icon
 * and color.
 */
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { renderWord, type Word } from './wordOutlines.ts';

type Words = Partial<Record<string, Word>>;

/** Creates a renderer for icon names such as "puzzle-piece-2f7d6b", which end with the background color. */
const createIconRenderer =
  (width: number, height: number, corner: number, words: Words) => (name: string) => {
    // Without a match the sign is empty. Otherwise it has only letters and hyphens, so it can't
    // contain path separators.
    const [, sign = '', color] = /^([a-z-]+)-([0-9a-f]{6})$/.exec(name) ?? [];
    const file = fileURLToPath(
      import.meta.resolve(`@phosphor-icons/core/duotone/${sign}-duotone.svg`),
    );
    // Unknown icons give undefined.
    if (!existsSync(file)) return;
    // Removes the outer tags, so that the content can be placed in a group.
    const lines = readFileSync(file, 'utf8').replace(/<\/?svg[^>]*>/g, '');
    const word = words[sign];
    // A word makes the icon smaller and moves it up. At a height of 376 it then ends at 226, above
    // the text at 248.
    const size = height * (word ? 0.5 : 0.62);
    const top = word ? height * 0.1 : (height - size) / 2;
    const place = `translate(${(width - size) / 2} ${top}) scale(${size / 256})`;
    const letter = height * 0.19;
    const left = (width - (word?.length ?? 0) * letter) / 2;
    const text = word ? renderWord(word, left, height * 0.66, letter) : '';
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
<defs><clipPath id="edge"><rect width="${width}" height="${height}" rx="${corner}"/></clipPath></defs>
<g clip-path="url(#edge)"><rect width="${width}" height="${height}" fill="#${color}"/>
<g fill="#fff" opacity="0.14"><circle cx="${width * 0.12}" cy="${height * 0.1}" r="${height * 0.42}"/><circle cx="${width * 0.9}" cy="${height * 0.95}" r="${height * 0.5}"/></g></g>
<g fill="#fff" transform="${place}">${lines}</g><g fill="#fff">${text}</g></svg>`;
  };

export const renderOffer = createIconRenderer(500, 376, 0, {
  'check-square': '投票',
  broadcast: '直播',
  waves: '猜潮位',
  mountains: '山中故事',
  camera: '照片投稿',
});
/** Renders the icon of a service. It has no label, as the app shows the service's name below the icon. */
export const renderServiceIcon = createIconRenderer(160, 160, 44, {});
