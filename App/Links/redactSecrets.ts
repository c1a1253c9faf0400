/** How secrets are called: what opens an account, and what says whose it is. An "author" does neither. */
const NAMES =
  /token|jwt|passw|passcode|pwd|secret|signature|mail|phone|mobile|auth(?!or(?!i[sz]))|(^|[^a-z])(otp|pin|pass|sig)(code)?([^a-z]|$)/i;

/** How they look: a name before a host, signed or other data in base64, an e-mail address (no "icon@2x.png"), a phone number. */
const LOOKS = new RegExp(
  [
    /(?<=:\/\/)[^/?#\s]*@/,
    /(?<![\w-])eyJ[\w-]+(\.[\w-]*)*/,
    /[\w.+-]{1,64}@(?!\dx\.)[\w-]+(\.[\w-]+)+/,
    /(?<!\w)\+\d([ -]?\d){7,14}/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'g',
);

/** A name with its value in a link, and in JSON, which may stand in a text of JSON itself. */
const ASSIGNMENT = /(?<=[^\s/"',;=])=./;
const FIELD = /["']([^"'\\]*)\\*["']\s*:\s*\\*["']?([^"'\\,}]*)/g;

/** So often an address may lead to another one, or a text be encoded. What is still closed then is left out. */
const DEPTH = 5;

/** No report and no store takes more of a text. */
const LONGEST = 2000;

/** A text as it may be reported or kept. Links in mails carry what opens an account, and whose it is. */
export const redactSecrets = (text: string): string =>
  // What is left out makes room for what stands behind it.
  cut(cleaned(cut(text, 2 * LONGEST), DEPTH), LONGEST);

/** Half a pair of surrogates, as a cut leaves it, could not be sent. */
const cut = (text: string, length: number) =>
  text.slice(0, length).replace(/[\uD800-\uDFFF]/gu, '');

function cleaned(text: string, depth: number): string {
  const pieces = withoutSecretFields(text).split(/(?=[?&#])/);
  const kept = pieces.map((piece) => cleanedPiece(piece, depth)).filter(Boolean);
  const clean = kept.join('');
  return kept.length < pieces.length ? clean.replace(/^([^?&#]*)&/, '$1?') : clean;
}

/** Where a secret in JSON ends is hard to tell once links have cut it: all that follows goes too. */
function withoutSecretFields(text: string): string {
  const secret = [...text.matchAll(FIELD)].find(([, name = '', value = '']) =>
    isSecret(name, value),
  );
  return text.slice(0, secret?.index);
}

function cleanedPiece(piece: string, depth: number): string {
  const end = piece.search(ASSIGNMENT);
  if (end < 0) return cleanedPart(piece, depth, encodeURI);
  const words = piece.slice(0, end).split(/[\s/"',;]/);
  const name = words.at(-1) ?? '';
  const value = piece.slice(end + 1);
  const before = cleanedPart(piece.slice(0, end - name.length), depth, encodeURI);
  if (isSecret(readable(name), value)) return before;
  const clean = cleanedPart(value, depth, encodeURIComponent);
  return before + (clean && `${cleanedPart(name, depth, encodeURI)}=${clean}`);
}

/** A part stays as it is written unless it holds a secret. */
function cleanedPart(part: string, depth: number, encode: (text: string) => string): string {
  const inner = readable(part);
  if (inner === part && !ASSIGNMENT.test(part)) return part.replace(LOOKS, '');
  const clean = depth > 0 ? cleaned(inner, depth - 1) : '';
  return clean === inner ? part : encode(clean);
}

/** Escapes that stand for whole letters. Decoding others fails, which takes a thousand times as long. */
const LETTERS = new RegExp(
  `^(${[
    '%[0-7].',
    '%(c[2-9a-f]|d.)%[89ab].',
    '%(e0%[ab]|e[1-9a-cef]%[89ab]|ed%[89]).%[89ab].',
    '%(f0%[9ab]|f[1-3]%[89ab]|f4%8).%[89ab].%[89ab].',
  ].join('|')})+$`,
  'i',
);

/** One encoding less, of links or of JSON. Broken escapes hide no whole ones. */
const readable = (text: string) =>
  text
    .replace(/\\u00(?=[0-7][\da-f])/gi, '%')
    .replace(/%[0-7][\da-f]|(%[89a-f][\da-f])+/gi, (escapes) =>
      LETTERS.test(escapes) ? decodeURIComponent(escapes) : escapes,
    );

/** Events have sessions, too; their numbers are no secrets. */
const isSecret = (name: string, value: string) =>
  NAMES.test(name.replace(/([a-z])([A-Z])/g, '$1 $2')) ||
  (/session/i.test(name) && !/^\d+$/.test(value));
