/** HTML or XML, piece by piece as it stands in the text. Names come as they were written. */
export type MarkupToken =
  | { kind: 'text'; text: string }
  | {
      kind: 'start';
      name: string;
      attributes: Readonly<Record<string, string>>;
      isSelfClosing: boolean;
    }
  | { kind: 'end'; name: string };

// What nobody closes goes on to the end of the text: looking for its end again and again would take for ever.
const piece =
  /<!\[CDATA\[([\s\S]*?)(?:\]\]>|$)|<!--[\s\S]*?(?:-->|$)|<[!?][^>]*(?:>|$)|<\/([a-z][^\s>]*)[^>]*(?:>|$)|<([a-z][^\s/<>"']*)(?=[\s/>])((?:[^<>"']|"[^"]*"|'[^']*')*)>|([^<]+|<)/gi;

/** Reads what others have written, however broken it is. */
export const tokenizeMarkup = (markup: string): MarkupToken[] =>
  Array.from(
    markup.matchAll(piece),
    ([, verbatim, ended, started, inside = '', text]): MarkupToken | undefined => {
      if (started) {
        const attributes = attributesOf(inside);
        return { kind: 'start', name: started, attributes, isSelfClosing: inside.endsWith('/') };
      }
      if (ended) return { kind: 'end', name: ended };
      const said = verbatim ?? (text && withoutEscapes(text));
      return said ? { kind: 'text', text: said } : undefined;
    },
  ).filter((found) => found !== undefined);

const attributesOf = (inside: string) =>
  Object.fromEntries(
    Array.from(
      inside.matchAll(/([^\s=/"']+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"']+)))?/g),
      ([, name, ...values]) => [name, withoutEscapes(values.find((value) => value) ?? '')],
    ),
  );

const named: Partial<Record<string, string>> = {
  amp: '&',
  lt: '<',
  gt: '>',
  quot: '"',
  apos: "'",
  nbsp: '\u00a0',
  ensp: '\u2002',
  emsp: '\u2003',
  thinsp: '\u2009',
  middot: '·',
  bull: '•',
  times: '×',
  deg: '°',
  yen: '¥',
  copy: '©',
  reg: '®',
  trade: '™',
  hellip: '…',
  ndash: '–',
  mdash: '—',
  lsquo: '‘',
  rsquo: '’',
  ldquo: '“',
  rdquo: '”',
};

const withoutEscapes = (text: string) =>
  text.replace(/&(?:#(\d{1,7})|#x([\da-f]{1,6})|([a-z]+));/gi, (escape, decimal, hex, name) => {
    if (name) return named[name] ?? escape;
    const code = decimal ? Number(decimal) : Number.parseInt(hex, 16);
    return code <= 0x10ffff ? String.fromCodePoint(code) : escape;
  });
