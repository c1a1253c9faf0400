/*
 * Tests reading, verifying and expiry of JWTs with tokens that the file signs itself through
 * Node's crypto. `sign` builds the tokens for all three tables. The first table reads claims
 * without a key, the second checks signatures against `KEY`, and the third combines the expiry
 * with the status of a failed request.
 */
import { createHmac } from 'node:crypto';
import { decodeJwt, getJwtExpTsInMS, isTokenExpired } from './JwtUtils';
import { verifyJwt } from './verifyJwt';

const encode = (text: string) => Buffer.from(text).toString('base64url');
const KEY = '00112233445566778899aabbccddeeff';

function sign(claims: unknown, alg = 'HS256', key: string | Buffer = KEY) {
  const signed = `${encode(JSON.stringify({ alg }))}.${encode(JSON.stringify(claims))}`;
  // "HS384" becomes "sha384", the name that Node uses for the hash.
  const hash = `sha${alg.slice(2)}`;
  return `${signed}.${createHmac(hash, key).update(signed).digest('base64url')}`;
}

/**
 * The name needs several bytes per character in UTF-8, and its base64url text contains "l-i_".
 * Decoding therefore fails here if either the swap of "-" and "_" or the UTF-8 step is left out.
 */
const claims = { uId: 123, name: '林远?>', exp: 2_000_000_000 };

// The incomplete payload keeps 19 characters, which decode to `{"uId":123,"na`, so it passes the
// base64 step and fails as JSON.
test.each([
  ['a valid token', sign(claims), claims, 2_000_000_000_000],
  ['a token without an expiry', sign({ uId: 1 }), { uId: 1 }, 0],
  ['a list of claims', sign([claims]), {}, 0],
  ['no token', null, {}, 0],
  ['a token with one part', 'token', {}, 0],
  ['a payload in another encoding', 'a.{"exp":1}.c', {}, 0],
  ['an incomplete payload', sign(claims).slice(0, 40), {}, 0],
])('decodes %s', (_, token, expected, expiry) => {
  expect(decodeJwt(token)).toEqual(expected);
  expect(getJwtExpTsInMS(token)).toBe(expiry);
});

/**
 * The 32 bytes of an HS256 signature take 43 characters of 6 bits, which is 258 bits for 256. The
 * last two bits are zero, so the next character code changes only those.
 */
const [header, payload, signature = ''] = sign(claims).split('.');
/** Another text that decodes to the same bytes, because the last character of `signature` has unused bits. */
const equivalentSignature = signature.replace(/.$/, (last) =>
  String.fromCharCode(last.charCodeAt(0) + 1),
);

// `KEY` looks like hex but is used as plain text, so a signature made with its decoded bytes must
// fail.
test.each([
  ['HS256', sign(claims), true],
  ['HS384', sign(claims, 'HS384'), true],
  ['HS512', sign(claims, 'HS512'), true],
  ['another key', sign(claims, 'HS256', 'other'), false],
  ['the decoded key', sign(claims, 'HS256', Buffer.from(KEY, 'hex')), false],
  ['changed claims', `${header}.${encode('{"uId":124}')}.${signature}`, false],
  ['a changed last letter', `${header}.${payload}.${equivalentSignature}`, false],
  ['no algorithm', `${encode('{"alg":"none"}')}.${payload}.`, false],
  ['no signature', `${header}.${payload}`, false],
  ['too many parts', `${sign(claims)}.`, false],
  ['an empty key for signing and verifying', sign(claims, 'HS256', ''), false, ''],
])('verifies a signature: %s', (_, token, expected, key = KEY) => {
  // The default applies only to rows without a fourth value. An empty string is not undefined, so
  // the last row does verify with an empty key, and must fail although its signature matches.
  expect(verifyJwt(token, key)).toBe(expected);
});

/**
 * The "Bearer " prefix can stay when the token is decoded, because only the part after the first
 * dot is read.
 */
const inSeconds = (seconds: number) => `Bearer ${sign({ exp: Date.now() / 1000 + seconds })}`;

test.each([
  ['was rejected with an expired token', 401, inSeconds(-1), true],
  ['was rejected with a valid token', 401, inSeconds(60), false],
  ['was rejected without a token', 401, undefined, false],
  ['was rejected with other credentials', 401, 'Basic abc', false],
  ['failed for another reason', 500, inSeconds(-1), false],
  ['succeeded', 200, inSeconds(-1), false],
])('a request that %s', (_, status, authorization, expected) => {
  // Without a token the header is left out entirely, rather than set to undefined.
  const headers: Record<string, string> = authorization ? { Authorization: authorization } : {};
  expect(isTokenExpired({ status, config: { headers } })).toBe(expected);
});
