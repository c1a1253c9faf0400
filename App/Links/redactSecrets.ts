/** Parameter names of credentials and personal data. Matches "auth" and "authorization", but not "author". */
const SECRET_NAMES =
  /token|jwt|passw|passcode|pwd|secret|signature|mail|phone|mobile|auth(?!or(?!i[sz]))|(^|[^a-z])(otp|pin|pass|sig)(code)?([^a-z]|$)/i;

/** Matches JWTs, email addresses, phone numbers, and "user:password@" in URLs. Doesn't match "icon@2x.png". */
const SECRET_VALUES = new RegExp(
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

/** Matches the "=" between a name and its value in a URL. */
const ASSIGNMENT = /(?<=[^\s/"',;=])=./;
/** Matches a name and its value in JSON, which may be nested in a JSON string. */
const JSON_FIELD = /["']([^"'\\]*)\\*["']\s*:\s*\\*["']?([^"'\\,}]*)/g;

/** The maximum number of nested URLs or encodings that are decoded. Anything nested deeper is removed. */
const MAX_DEPTH = 5;

/** The maximum length of the text that `redactSecrets` returns, in characters. */
const MAX_LENGTH = 2000;

/** Removes credentials and personal data from a text. Call this function before you track or store a link. */
export const redactSecrets = (text: string): string =>
  // Also truncate the text before redacting it, because redacting a long text is slow.
  truncate(redactUrlParams(truncate(text, 2 * MAX_LENGTH), MAX_DEPTH), MAX_LENGTH);

/** Cuts off the text at this length. Also removes half a surrogate pair, which can't be encoded for a request. */
const truncate = (text: string, length: number) =>
  text.slice(0, length).replace(/[\uD800-\uDFFF]/gu, '');

function redactUrlParams(text: string, depth: number): string {
  const segments = truncateAtSecretField(text).split(/(?=[?&#])/);
  const kept = segments.map((segment) => redactUrlSegment(segment, depth)).filter(Boolean);
  const redacted = kept.join('');
  return kept.length < segments.length ? redacted.replace(/^([^?&#]*)&/, '$1?') : redacted;
}

/** Removes the first secret JSON field and all text after it. In escaped JSON, the end of a secret is hard to find. */
function truncateAtSecretField(text: string): string {
  const secret = [...text.matchAll(JSON_FIELD)].find(([, name = '', value = '']) =>
    isSecretParam(name, value),
  );
  return text.slice(0, secret?.index);
}

function redactUrlSegment(segment: string, depth: number): string {
  const end = segment.search(ASSIGNMENT);
  if (end < 0) return redactUrlPart(segment, depth, encodeURI);
  const words = segment.slice(0, end).split(/[\s/"',;]/);
  const name = words.at(-1) ?? '';
  const value = segment.slice(end + 1);
  const before = redactUrlPart(segment.slice(0, end - name.length), depth, encodeURI);
  if (isSecretParam(decodeEscapesOnce(name), value)) return before;
  const redacted = redactUrlPart(value, depth, encodeURIComponent);
  return before + (redacted && `${redactUrlPart(name, depth, encodeURI)}=${redacted}`);
}

/** Redacts a part of a URL. Keeps the original encoding unless the part contains a secret. */
function redactUrlPart(part: string, depth: number, encode: (text: string) => string): string {
  const decoded = decodeEscapesOnce(part);
  if (decoded === part && !ASSIGNMENT.test(part)) return part.replace(SECRET_VALUES, '');
  const redacted = depth > 0 ? redactUrlParams(decoded, depth - 1) : '';
  return redacted === decoded ? part : encode(redacted);
}

/**
 * Matches percent-encoded text in valid UTF-8. For other text, `decodeURIComponent` would throw, which is very slow.
 */
const ENCODED_UTF8 = new RegExp(
  `^(${[
    '%[0-7].',
    '%(c[2-9a-f]|d.)%[89ab].',
    '%(e0%[ab]|e[1-9a-cef]%[89ab]|ed%[89]).%[89ab].',
    '%(f0%[9ab]|f[1-3]%[89ab]|f4%8).%[89ab].%[89ab].',
  ].join('|')})+$`,
  'i',
);

/** Removes one level of URL or JSON encoding. Invalid sequences stay encoded. */
const decodeEscapesOnce = (text: string) =>
  text
    .replace(/\\u00(?=[0-7][\da-f])/gi, '%')
    .replace(/%[0-7][\da-f]|(%[89a-f][\da-f])+/gi, (escapes) =>
      ENCODED_UTF8.test(escapes) ? decodeURIComponent(escapes) : escapes,
    );

/** Whether a parameter is secret. Numeric session IDs are not secret: `event_session_id` refers to a ticketed event. */
const isSecretParam = (name: string, value: string) =>
  SECRET_NAMES.test(name.replace(/([a-z])([A-Z])/g, '$1 $2')) ||
  (/session/i.test(name) && !/^\d+$/.test(value));
