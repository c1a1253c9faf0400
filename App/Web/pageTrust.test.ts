/*
 * Checks getPageTrust and upgradeToHttps with one shared config. The first table goes from the
 * publisher's host through allowlisted ones to URLs that must stay untrusted. The second shows
 * that an upgrade depends on the trust level, not on the scheme alone.
 */
import { buildConfig } from '@/Backend/buildConfig';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { parseLink } from '@/Links';
import { getPageTrust, upgradeToHttps } from './pageTrust';

const ours = 'www.vornix.example';
/**
 * The wallet and coupon URLs supply just their hostnames to the allowlist. That is why the coupon
 * page matches without the user name and port given here.
 */
const config = {
  ...DefaultAppConfig,
  domainInternalHandle: ['partner.example'],
  wallet: { home: { v2: { url: 'http://pay.example/wallet' } } },
  coupon: { home: { v2: { enabled: true, url: 'https://me@coupon.example:8443/' } } },
};

beforeAll(() => {
  jest.replaceProperty(buildConfig, 'WEB_HOSTNAME', 'vornix.example');
});

// What matters is the parsed hostname: text before an @ is a user name, and in an https URL a
// backslash ends the host just as a slash does.
test.each([
  [`https://${ours}/a`, 'publisher'],
  ['https://partner.example/', 'allowlisted'],
  ['https://shop.partner.example:8443', 'allowlisted'],
  ['https://pay.example', 'allowlisted'],
  ['https://coupon.example', 'allowlisted'],
  // Look-alikes
  [`https://${ours}.evil.example/`, 'untrusted'],
  ['https://evilvornix.example/', 'untrusted'],
  ['https://evilpartner.example/', 'untrusted'],
  [`https://evil.example/?${ours}`, 'untrusted'],
  [`https://evil.example/#@${ours}`, 'untrusted'],
  [`https://${ours}@evil.example/`, 'untrusted'],
  [`https://evil.example\\@${ours}/`, 'untrusted'],
  // Insecure protocols
  [`http://${ours}/`, 'untrusted'],
  [`//${ours}/`, 'untrusted'],
  [`javascript://${ours}/%0Aalert(1)`, 'untrusted'],
  [`file://${ours}/`, 'untrusted'],
  ['null', 'untrusted'],
  ['', 'untrusted'],
])('the trust level of %s is %s', (url, trust) => {
  expect(getPageTrust(parseLink(url), config)).toBe(trust);
});

// The query must survive the upgrade, as the first row shows. A URL whose trust level is the same
// under http and https is returned as it came.
test.each([
  [`http://${ours}/a?b=c`, `https://${ours}/a?b=c`],
  ['http://partner.example/', 'https://partner.example/'],
  ['http://evil.example/', 'http://evil.example/'],
  ['http://partner.localhost:4700/', 'http://partner.localhost:4700/'],
])('%s is loaded from %s', (url, loaded) => {
  expect(upgradeToHttps(parseLink(url), config).href).toBe(loaded);
});
