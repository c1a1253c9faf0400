/** A tag or a text in HTML or XML. Names keep their case. */
export type MarkupToken =
  | { kind: 'text'; text: string }
  | {
      kind: 'start';
      name: string;
      attributes: Readonly<Record<string, string>>;
      isSelfClosing: boolean;
    }
  | { kind: 'end'; name: string };

// Unclosed comments and CDATA sections extend to the end of the text. Otherwise the regex would take quadratic time.
const TOKEN =
  /<!\[CDATA\[([\s\S]*?)(?:\]\]>|$)|<!--[\s\S]*?(?:-->|$)|<[!?][^>]*(?:>|$)|<\/([a-z][^\s>]*)[^>]*(?:>|$)|<([a-z][^\s/<>"']*)(?=[\s/>])((?:[^<>"']|"[^"]*"|'[^']*')*)>|([^<]+|<)/gi;

/** Splits HTML or XML into tags and texts, in document order. Accepts invalid markup too. */
export const tokenizeMarkup = (markup: string): MarkupToken[] =>
  Array.from(
    markup.matchAll(TOKEN),
    ([, cdata, endName, startName, attributeText = '', text]): MarkupToken | undefined => {
      if (startName) {
        const attributes = parseAttributes(attributeText);
        return {
          kind: 'start',
          name: startName,
          attributes,
          isSelfClosing: attributeText.endsWith('/'),
        };
      }
      if (endName) return { kind: 'end', name: endName };
      const content = cdata ?? (text && decodeEntities(text));
      return content ? { kind: 'text', text: content } : undefined;
    },
  ).filter((token) => token !== undefined);

const parseAttributes = (attributeText: string) =>
  Object.fromEntries(
    Array.from(
      attributeText.matchAll(/([^\s=/"']+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"']+)))?/g),
      ([, name, ...values]) => [name, decodeEntities(values.find((value) => value) ?? '')],
    ),
  );

const NAMED_ENTITIES: Partial<Record<string, string>> = {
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

const decodeEntities = (text: string) =>
  text.replace(/&(?:#(\d{1,7})|#x([\da-f]{1,6})|([a-z]+));/gi, (escape, decimal, hex, name) => {
    if (name) return NAMED_ENTITIES[name] ?? escape;
    const code = decimal ? Number(decimal) : Number.parseInt(hex, 16);
    return code <= 0x10ffff ? String.fromCodePoint(code) : escape;
  });
