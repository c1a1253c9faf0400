import { renderWord, type Word } from './wordOutlines.ts';

const icons: Readonly<Record<string, readonly [word: Word, shape: string]>> = {
  comment: [
    '留言',
    '<path d="M40 26h48a10 10 0 0 1 10 10v26a10 10 0 0 1-10 10H66L50 88V72H40a10 10 0 0 1-10-10V36a10 10 0 0 1 10-10z"/>',
  ],
  film: ['值得一看', '<path d="M44 24 96 57 44 90z"/>'],
};

/** Returns the heading of a section as an SVG image. `name` has the icon and the color: "comment-f64539". */
export function renderSectionHeading(name: string): string | undefined {
  const [, sign = '', color] = /^([a-z]+)-([0-9a-f]{6})$/.exec(name) ?? [];
  const found = icons[sign];
  if (!found) return;
  const [word, shape] = found;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="1000" height="128"><rect width="1000" height="128" fill="#${color}"/><g fill="#fff" transform="translate(0 7)">${shape}${renderWord(word, 124, 29, 56)}</g></svg>`;
}
