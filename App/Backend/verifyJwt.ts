import { hmac } from '@noble/hashes/hmac.js';
import { sha256, sha384, sha512 } from '@noble/hashes/sha2.js';
import type { CHash } from '@noble/hashes/utils.js';
import { decodeJwtPart } from './JwtUtils';

/** Verifies only the signature, not the expiry or other claims. */
export function verifyJwt(token: string, key: string): boolean {
  const [header, payload, signature, ...rest] = token.split('.');
  const hash = hashes.get(decodeJwtPart(header)?.alg);
  if (!hash || !signature || !key || rest.length > 0) return false;
  // Don't decode the signature: several Base64 strings decode to the same bytes, so a modified one could match.
  return signature === toBase64Url(hmac(hash, encodeUtf8(key), encodeUtf8(`${header}.${payload}`)));
}

const hashes = new Map<unknown, CHash>([
  ['HS256', sha256],
  ['HS384', sha384],
  ['HS512', sha512],
]);

const encodeUtf8 = (text: string) => new TextEncoder().encode(text);

const toBase64Url = (bytes: Uint8Array) =>
  btoa(String.fromCharCode(...bytes))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replace(/=+$/, '');
