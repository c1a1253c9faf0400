import { createHmac } from 'node:crypto';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { parseAppKey } from './accessPass';
import { grantAccess } from './gate';

const SECRET = '0123456789abcdef0123456789abcdef';
const base64 = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

function sign(claims: object, alg = 'HS256') {
  const signed = `${base64({ alg })}.${base64(claims)}`;
  return `${signed}.${createHmac('sha256', SECRET).update(signed).digest('base64url')}`;
}

const claims = { domains: ['partner.example'], scopes: { GET_JWT: ['comment', 'ticketing'] } };
const key = sign(claims);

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
  expect(pass?.JWTs).toEqual(isValid ? claims.scopes.GET_JWT : undefined);
});

test('a key counts for nothing while the app has none to compare it with', () => {
  expect(parseAppKey(key, '', 'https://partner.example')).toBeNull();
});

const pass = parseAppKey(key, SECRET, 'https://partner.example');
const ours = 'https://www.vornix.localhost';
const config = { ...DefaultAppConfig, domainInternalHandle: ['handled.example'] };
const ask = (type: string, origin: string, asker = {}) =>
  grantAccess(type, { origin, isFragment: false, pass: null, ...asker }, config);

test('what tells of the reader is for the publisher, and for hosts that its key covers', () => {
  expect(ask('GET_DEVICE_ID', ours)).toBe(true);
  expect(ask('GET_DEVICE_ID', 'https://a.handled.example')).toBe(true);
  expect(ask('GET_DEVICE_ID', 'https://evil.example')).toBe(false);
  expect(ask('GET_DEVICE_ID', 'https://partner.example', { pass })).toBe(true);
  expect(ask('GET_DEVICE_ID', 'https://evil.example', { pass })).toBe(false);
  expect(ask('GET_DEVICE_ID', 'http://handled.example')).toBe(false);
  expect(ask('GET_DEVICE_ID', ours, { isFragment: true })).toBe(false);
  expect(ask('GET_DEVICE_ID', 'null')).toBe(false);
});

test('tokens also ask the publisher for a key', () => {
  expect(ask('GET_JWT', ours)).toBe(false);
  expect(ask('GET_JWT', ours, { pass })).toBe(false);
  expect(ask('GET_JWT', 'https://partner.example', { pass })).toBe(true);
});

test('everybody may share, unless the configuration asks for a key', () => {
  expect(ask('OPEN_SHARE_DIALOG', 'https://evil.example')).toBe(true);
  const strict = {
    ...config,
    accessControl: { ...config.accessControl, webviewEventsEnabled: ['OPEN_SHARE_DIALOG'] },
  };
  const asker = { origin: 'https://partner.example', isFragment: false, pass };
  expect(grantAccess('OPEN_SHARE_DIALOG', asker, strict)).toBe(false);
});

test('what no request is called gets nothing, nor what every object has', () => {
  expect(ask('HEALTH_KIT_INIT', ours)).toBe(false);
  expect(ask('toString', ours)).toBe(false);
});
