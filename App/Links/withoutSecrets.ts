import { decoded } from './parseLink';

/** How secrets are called: what opens an account, and what says whose it is. An "author" does neither. */
const NAMES =
  /token|jwt|password|secret|mail|phone|mobile|auth(?!or(?!i[sz]))|(^|[^a-z])(otp|pin)(code)?([^a-z]|$)/i;

/** How they look: a name before a host, a signed token, an e-mail address (no "icon@2x.png"), a phone number. */
const LOOKS = new RegExp(
  [
    /(?<=:\/\/)[^/?#\s]*@/,
    /(?<![\w-])eyJ[\w-]+\.[\w-]+\.[\w-]*/,
    /[\w.+-]{1,64}(@|%(25)*40)(?!\dx\.)[\w-]+(\.[\w-]+)+/,
    /(?<!\w)(\+|%2B)\d([ -]?\d){7,14}/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gi',
);

/** So often an address may lead to another one. What stands still deeper is left out. */
const DEPTH = 5;

/** A text as it may be reported. Links in mails carry what opens an account, and whose it is. */
export function withoutSecrets(text: string, depth = DEPTH): string {
  const pieces = text.split(/(?=[?&#])/);
  const kept = pieces.map((piece) => cleaned(piece, depth)).filter(Boolean);
  const clean = kept.join('');
  return kept.length < pieces.length ? clean.replace(/^([^?&#]*)&/, '$1?') : clean;
}

function cleaned(piece: string, depth: number): string {
  const end = piece.indexOf('=');
  const start = piece.lastIndexOf('/', end) + 1;
  const name = piece.slice(start, end);
  const value = piece.slice(end + 1);
  if (end < 0 || !name || !value) return piece.replace(LOOKS, '');

  const before = piece.slice(0, start).replace(LOOKS, '');
  if (isSecret(decoded(name), value)) return before;
  const inner = decoded(value);
  const clean = depth > 0 ? withoutSecrets(inner, depth - 1) : '';
  if (clean === inner) return before + piece.slice(start);
  return before + (clean && `${name}=${encodeURIComponent(clean)}`);
}

/** Events have sessions, too; their numbers are no secrets. */
const isSecret = (name: string, value: string) =>
  NAMES.test(name.replace(/([a-z])([A-Z])/g, '$1 $2')) ||
  (/session/i.test(name) && !/^\d+$/.test(value));
