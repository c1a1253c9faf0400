/*
 * Tests the way from a signed key to the decision about a request. `parseAppKey` first gets keys
 * that are signed here, and must return a pass just for an intact signature and a matching origin.
 * `grantAccess` then gets ready-made passes, different senders and two configurations. The
 * remaining cases check when a user gesture is spent and what a required pass changes.
 */
import { createHmac } from 'node:crypto';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { type AccessPass, parseAppKey } from './accessPass';
import { type Asker, grantAccess } from './gate';

const SECRET = '0123456789abcdef0123456789abcdef';
const base64 = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

/**
 * Builds a JWT by hand: header and claims as base64url, joined by a dot, and an HMAC over that
 * text. `alg` changes the header but not how the signature is made, so the case without a
 * signature has to cut it off itself.
 */
function sign(claims: object, alg = 'HS256') {
  const signed = `${base64({ alg })}.${base64(claims)}`;
  return `${signed}.${createHmac('sha256', SECRET).update(signed).digest('base64url')}`;
}

const claims = { domains: ['partner.example'], scopes: { GET_JWT: ['comment', 'ticketing'] } };
const key = sign(claims);

// The changed key differs in its last character. A signature of 32 bytes takes 43 base64url
// characters, and the last one carries just 4 significant bits. Swapping `A` (0) for `E` (4)
// changes them, while `B` (1) could decode to the same bytes.
test.each([
  ['the page of its domain', key, 'https://partner.example', true],
  ['a page below it', key, 'https://shop.partner.example', true],
  ['a look-alike', key, 'https://evilpartner.example', false],
  ['a page that has copied it', key, 'https://evil.example', false],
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
  // `pass?.JWTs` is undefined for a null pass, so one expectation covers both outcomes.
  expect(pass?.JWTs).toEqual(isValid ? claims.scopes.GET_JWT : undefined);
});

test('a key counts for nothing while the app has none to compare it with', () => {
  expect(parseAppKey(key, '', 'https://partner.example')).toBeNull();
});

const { accessControl } = DefaultAppConfig;
/**
 * Makes the partner's domain a handled one, which is what separates `partner` from `stranger`
 * below.
 */
const config = { ...DefaultAppConfig, domainInternalHandle: ['partner.example'] };
const strict = {
  ...config,
  accessControl: { ...accessControl, webviewEventsEnabled: ['OPEN_SHARE_DIALOG'] },
};
const partner = { origin: 'https://partner.example' };
const stranger = { origin: 'https://evil.example' };
const touched = { ...stranger, takeTouch: () => true };
/**
 * The empty `domains` doesn't matter here, because these cases depend on the scopes. The origin is
 * matched earlier, by `isPassForOrigin`.
 */
const pass = { domains: [], scopes: { GET_JWT: ['comment'], OPEN_SHARE_DIALOG: true }, JWTs: [] };

// `toString` exists on ordinary objects, so its row would catch a lookup of request types that
// finds inherited properties.
test.each([
  ["the publisher's page", { origin: 'https://www.vornix.localhost' }, 'GET_DEVICE_ID', null, true],
  ["a partner's", partner, 'GET_DEVICE_ID', null, true],
  ["a partner's", partner, 'GET_JWT', null, false],
  ["a partner's", partner, 'GET_JWT', pass, true],
  ['any frame of a page', { ...partner, isOfAnyFrame: true }, 'GET_JWT', pass, false],
  ['any frame of a page', { ...partner, isOfAnyFrame: true }, 'GET_DEVICE_ID', null, false],
  ["a stranger's", touched, 'GET_DEVICE_ID', pass, false],
  ["a stranger's", touched, 'GET_JWT', pass, false],
  ["a stranger's", stranger, 'TRACK_PAGE_EVENT', null, true],
  ["a stranger's", stranger, 'OPEN_SHARE_DIALOG', null, false],
  ["a stranger's, when touched,", touched, 'OPEN_SHARE_DIALOG', null, true],
  ["a partner's", partner, 'HEALTH_KIT_INIT', pass, false],
  ["a partner's", partner, 'toString', pass, false],
])('%s %j gets %s with the pass %j: %s', (_, asker, type, shown, isGranted) => {
  expect(grantAccess(type, asker, shown, config)).toBe(isGranted);
});

test('a report and a refusal leave the touch to what needs it', () => {
  // Calling `takeTouch` spends the gesture. A request that needs none, and one that is refused
  // anyway, must be decided without calling it.
  const takeTouch = jest.fn(() => true);
  const ask = (type: string) => grantAccess(type, { ...stranger, takeTouch }, null, config);
  expect(['TRACK_PAGE_EVENT', 'GET_DEVICE_ID'].map(ask)).toEqual([true, false]);
  expect(takeTouch).not.toHaveBeenCalled();
});

test('the configuration can ask for a pass, which opens nothing to strangers', () => {
  const ask = (asker: Asker, shown: AccessPass | null) =>
    grantAccess('OPEN_SHARE_DIALOG', asker, shown, strict);
  expect([ask(partner, null), ask(partner, pass)]).toEqual([false, true]);
  // This sender has both a gesture and a pass. The gesture alone was enough under `config`, but a
  // required pass closes the request to untrusted pages.
  expect(ask(touched, pass)).toBe(false);
});
