import { hmac } from '@noble/hashes/hmac.js';
import { sha256, sha384, sha512 } from '@noble/hashes/sha2.js';
import type { CHash } from '@noble/hashes/utils.js';
import { readObject } from './JwtUtils';

/** Whether the token was signed with this key. What it says, its expiry included, is not looked at. */
export function verifyJwt(token: string, key: string): boolean {
  const [header, payload, signature, ...rest] = token.split('.');
  const hash = hashes.get(readObject(header)?.alg);
  if (!hash || !signature || !key || rest.length > 0) return false;
  // As texts: several of them spell the same bytes, and only one is the signature.
  return signature === toBase64Url(hmac(hash, toBytes(key), toBytes(`${header}.${payload}`)));
}

const hashes = new Map<unknown, CHash>([
  ['HS256', sha256],
  ['HS384', sha384],
  ['HS512', sha512],
]);

const toBytes = (text: string) => new TextEncoder().encode(text);

const toBase64Url = (bytes: Uint8Array) =>
  btoa(String.fromCharCode(...bytes))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replace(/=+$/, '');
