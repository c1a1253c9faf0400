/*
 * Checks access in two stages: whether an app key yields a pass for a page's origin, and whether a
 * sender may then make a given request. The first table signs keys with a local HMAC helper and
 * feeds them to `parseAppKey`; the later tests hand a ready-made pass straight to `grantAccess`.
 * Both stages use partner.example, once as a domain in the key's claims and once in the app
 * config, where it makes the page trusted.
 */
import { createHmac } from 'node:crypto';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { type AccessPass, parseAppKey } from './accessPass';
import { grantAccess, type Sender } from './grantAccess';

const SECRET = '0123456789abcdef0123456789abcdef';
const base64 = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

/**
 * The HMAC covers header and claims together, so altering either one invalidates the signature.
 * `alg` changes only what the header says; the digest is SHA-256 regardless.
 */
function sign(claims: object, alg = 'HS256') {
  const signed = `${base64({ alg })}.${base64(claims)}`;
  return `${signed}.${createHmac('sha256', SECRET).update(signed).digest('base64url')}`;
}

const claims = { domains: ['partner.example'], scopes: { GET_JWT: ['comment', 'ticketing'] } };
const key = sign(claims);

// An HS256 signature is 32 bytes, or 43 base64url characters, and the last character holds 4 data
// bits plus 2 zero bits. Swapping in `A`, or `E` for an existing `A`, therefore changes the
// decoded bytes and not just the padding.
test.each([
  ['the page of the domain', key, 'https://partner.example', true],
  ['a subdomain', key, 'https://shop.partner.example', true],
  ['a look-alike', key, 'https://evilpartner.example', false],
  ['another page with a copied key', key, 'https://evil.example', false],
  [
    'a changed key',
    key.replace(/.$/, (last) => (last === 'A' ? 'E' : 'A')),
    'https://partner.example',
    false,
  ],
  [
    'a key without a signature',
    `${sign(claims, 'none').replace(/[^.]*$/, '')}`,
    'https://partner.example',
    false,
  ],
  ['no key', '', 'https://partner.example', false],
])('%s', (_, appKey, origin, isValid) => {
  const pass = parseAppKey(appKey, SECRET, origin);
  expect(pass?.JWTs).toEqual(isValid ? claims.scopes.GET_JWT : undefined);
});

test('without a secret no key is valid', () => {
  expect(parseAppKey(key, '', 'https://partner.example')).toBeNull();
});

const { accessControl } = DefaultAppConfig;
const config = { ...DefaultAppConfig, domainInternalHandle: ['partner.example'] };
const strict = {
  ...config,
  accessControl: { ...accessControl, webviewEventsEnabled: ['OPEN_SHARE_DIALOG'] },
};
const partner = { origin: 'https://partner.example' };
const untrusted = { origin: 'https://evil.example' };
const untrustedWithGesture = { ...untrusted, takeTouch: () => true };
const pass = { domains: [], scopes: { GET_JWT: ['comment'], OPEN_SHARE_DIALOG: true }, JWTs: [] };

// `HEALTH_KIT_INIT` and `toString` are not in the request table. A plain object would find
// `toString` on its prototype, but the `Map` lookup misses it, so even a trusted page with a pass
// gets false.
test.each([
  ["the publisher's page", { origin: 'https://www.vornix.localhost' }, 'GET_DEVICE_ID', null, true],
  ['a partner page', partner, 'GET_DEVICE_ID', null, true],
  ['a partner page', partner, 'GET_JWT', null, false],
  ['a partner page', partner, 'GET_JWT', pass, true],
  ['an unknown frame of a page', { ...partner, mayBeFromIframe: true }, 'GET_JWT', pass, false],
  [
    'an unknown frame of a page',
    { ...partner, mayBeFromIframe: true },
    'GET_DEVICE_ID',
    null,
    false,
  ],
  ['an untrusted page', untrustedWithGesture, 'GET_DEVICE_ID', pass, false],
  ['an untrusted page', untrustedWithGesture, 'GET_JWT', pass, false],
  ['an untrusted page', untrusted, 'TRACK_PAGE_EVENT', null, true],
  ['an untrusted page', untrusted, 'OPEN_SHARE_DIALOG', null, false],
  ['an untrusted page after a gesture', untrustedWithGesture, 'OPEN_SHARE_DIALOG', null, true],
  ['a partner page', partner, 'HEALTH_KIT_INIT', pass, false],
  ['a partner page', partner, 'toString', pass, false],
])('%s %j sends %s with the pass %j: %s', (_, sender, type, sentPass, isGranted) => {
  expect(grantAccess(type, sender, sentPass, config)).toBe(isGranted);
});

test('only requests that need a user gesture use it up', () => {
  const takeTouch = jest.fn(() => true);
  const isAllowed = (type: string) => grantAccess(type, { ...untrusted, takeTouch }, null, config);
  expect(['TRACK_PAGE_EVENT', 'GET_DEVICE_ID'].map(isAllowed)).toEqual([true, false]);
  // The first type is granted as `always` and the second has no `untrustedAccess`, so both are
  // decided before `takeTouch` is reached.
  expect(takeTouch).not.toHaveBeenCalled();
});

test('the app config can require a pass, which untrusted pages cannot use', () => {
  const isAllowed = (sender: Sender, sentPass: AccessPass | null) =>
    grantAccess('OPEN_SHARE_DIALOG', sender, sentPass, strict);
  expect([isAllowed(partner, null), isAllowed(partner, pass)]).toEqual([false, true]);
  // Needing a pass refuses an untrusted sender before its gesture is looked at.
  expect(isAllowed(untrustedWithGesture, pass)).toBe(false);
});
