import { decoded } from './parseLink';

const SECRET = /token|jwt|password|secret|authorization|mail|phone|mobile/i;

/** The address as it may be reported: links in mails carry what opens an account, and whose it is. */
export function withoutSecrets(address: string): string {
  const pieces = address.split(/(?=[?&#])/);
  const kept = pieces.flatMap((piece) => {
    const [name = '', value] = piece.split(/=(.*)/s);
    if (value === undefined) return piece;
    if (SECRET.test(decoded(name))) return [];
    // An address may lead to another one.
    const inner = decoded(value);
    const clean = withoutSecrets(inner);
    return clean === inner ? piece : `${name}=${encodeURIComponent(clean)}`;
  });
  const text = kept.join('');
  return kept.length < pieces.length ? text.replace(/^([^?&#]*)&/, '$1?') : text;
}
