import { hmac } from '@noble/hashes/hmac.js';
import { sha256, sha384, sha512 } from '@noble/hashes/sha2.js';
import type { CHash } from '@noble/hashes/utils.js';
import type { HttpRequest } from './http';

type Claims = Readonly<Record<string, unknown>>;
type Answer = { ok: boolean; config: Pick<HttpRequest, 'headers'> };

/** What a token says, its signature unchecked. Empty when it cannot be read. */
export function decodeJwt(token: string | null | undefined): Claims {
  return readObject(token?.split('.')[1]) ?? {};
}

/** Whether the token was signed with this key. What it says, its expiry included, is not looked at. */
export function verifyJwt(token: string, key: string): boolean {
  const [header, payload, signature, ...rest] = token.split('.');
  const hash = hashes.get(readObject(header)?.alg)?.();
  if (!hash || !signature || !key || rest.length > 0) return false;
  // As texts: several of them spell the same bytes, and only one is the signature.
  return signature === toBase64Url(hmac(hash, toBytes(key), toBytes(`${header}.${payload}`)));
}

// Every start reads tokens, few check one: only then is this code worth running.
const hashes = new Map<unknown, () => CHash>([
  ['HS256', () => sha256],
  ['HS384', () => sha384],
  ['HS512', () => sha512],
]);

/** When the token runs out, in milliseconds; 0 when it does not say. */
export function getJwtExpTsInMS(token: string | null | undefined): number {
  const { exp } = decodeJwt(token);
  return typeof exp === 'number' ? exp * 1000 : 0;
}

/** A request failed whose token had run out: for the `token` of a client. */
export function isTokenExpired({ ok, config }: Answer): boolean {
  const expiry = getJwtExpTsInMS(config.headers.Authorization);
  return !ok && expiry > 0 && expiry < Date.now();
}

const toBytes = (text: string) => new TextEncoder().encode(text);

const toBase64Url = (bytes: Uint8Array) =>
  btoa(String.fromCharCode(...bytes))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replace(/=+$/, '');

function readBytes(base64Url: string | undefined): Uint8Array | undefined {
  if (!base64Url || !/^[\w-]+=*$/.test(base64Url)) return undefined;
  try {
    const binary = atob(base64Url.replaceAll('-', '+').replaceAll('_', '/'));
    return Uint8Array.from(binary, (letter) => letter.charCodeAt(0));
  } catch {
    return undefined;
  }
}

function readObject(base64Url: string | undefined): Claims | undefined {
  const bytes = readBytes(base64Url);
  try {
    const value: unknown = JSON.parse(new TextDecoder().decode(bytes));
    return typeof value === 'object' && value !== null && !Array.isArray(value)
      ? (value as Claims)
      : undefined;
  } catch {
    return undefined;
  }
}
