/** What stands for the words that a publisher would paint into such a band. */
const signs: Readonly<Record<string, string>> = {
  comment:
    '<path d="M40 26h48a10 10 0 0 1 10 10v26a10 10 0 0 1-10 10H66L50 88V72H40a10 10 0 0 1-10-10V36a10 10 0 0 1 10-10z"/>',
  film: '<path d="M44 24 96 57 44 90z"/>',
};

/** The band that begins a section below a programme: "comment-f64539". */
export function heading(name: string): string | undefined {
  const [, sign = '', colour] = /^([a-z]+)-([0-9a-f]{6})$/.exec(name) ?? [];
  const shape = signs[sign];
  if (!shape) return;
  const dots = [0, 1, 2].map((at) => `<circle cx="${130 + at * 26}" cy="57" r="7"/>`).join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" width="1000" height="128"><rect width="1000" height="128" fill="#${colour}"/><g fill="#fff">${shape}${dots}</g></svg>`;
}
