/*
 * Checks ownerOf and secured against a config with made-up partner hosts. Each address goes
 * through parseLink first, so the tables cover parsing and classification together. The second
 * table checks when a link's scheme is changed to https.
 */
import { buildConfig } from '@/Backend/buildConfig';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { parseLink } from '@/Links';
import { ownerOf, secured } from './pageOwner';

const ours = 'www.vornix.example';
/**
 * Only the hostnames of the wallet and coupon URLs count: the http scheme, the user name, the port
 * and the path are dropped before the comparison, so both hosts are listed for https pages.
 */
const config = {
  ...DefaultAppConfig,
  domainInternalHandle: ['partner.example'],
  wallet: { home: { v2: { url: 'http://pay.example/wallet' } } },
  coupon: { home: { v2: { enabled: true, url: 'https://me@coupon.example:8443/' } } },
};

// Set before the tables run, so that the www host above counts as a subdomain of the publisher's.
beforeAll(() => {
  jest.replaceProperty(buildConfig, 'WEB_HOSTNAME', 'vornix.example');
});

test.each([
  [`https://${ours}/a`, 'publisher'],
  ['https://partner.example/', 'listed'],
  ['https://shop.partner.example:8443', 'listed'],
  ['https://pay.example', 'listed'],
  ['https://coupon.example', 'listed'],
  // Look-alikes
  [`https://${ours}.evil.example/`, 'stranger'],
  ['https://evilvornix.example/', 'stranger'],
  ['https://evilpartner.example/', 'stranger'],
  [`https://evil.example/?${ours}`, 'stranger'],
  [`https://evil.example/#@${ours}`, 'stranger'],
  [`https://${ours}@evil.example/`, 'stranger'],
  [`https://evil.example\\@${ours}/`, 'stranger'],
  // Whoever answers
  [`http://${ours}/`, 'stranger'],
  [`//${ours}/`, 'stranger'],
  [`javascript://${ours}/%0Aalert(1)`, 'stranger'],
  [`file://${ours}/`, 'stranger'],
  ['null', 'stranger'],
  ['', 'stranger'],
])('%s is the page of: %s', (address, owner) => {
  expect(ownerOf(parseLink(address), config)).toBe(owner);
});

// A link changes only if https gives it another owner. The partner goes from stranger to listed
// and is upgraded; the last two have the same owner under both schemes and stay http.
test.each([
  [`http://${ours}/a?b=c`, `https://${ours}/a?b=c`],
  ['http://partner.example/', 'https://partner.example/'],
  ['http://evil.example/', 'http://evil.example/'],
  ['http://partner.localhost:4700/', 'http://partner.localhost:4700/'],
])('%s is loaded from %s', (address, loaded) => {
  expect(secured(parseLink(address), config).href).toBe(loaded);
});
