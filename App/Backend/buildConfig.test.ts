/*
 * Mocks SANDBOX_URL with a host that ends in a letter, so buildConfig puts this host in place of
 * localhost, while a full URL stays unchanged.
 */
import { buildConfig } from './buildConfig';

jest.mock('@/Platform/buildSettings', () => ({
  buildSettings: { SANDBOX_URL: 'http://10.0.0.7.nip.io:4700', TRACK_BASE_URL: 'https://track' },
}));

test('on a phone, the web hosts of the sandbox are subdomains of the host in SANDBOX_URL', () => {
  expect(buildConfig).toMatchObject({
    APP_API_BASE_URL: 'http://10.0.0.7.nip.io:4700/api/APP_API',
    VX_SSO_API_BASE_URL: 'http://sso.vornix.10.0.0.7.nip.io:4700',
    WEB_HOSTNAME: 'vornix.10.0.0.7.nip.io',
    TRACK_BASE_URL: 'https://track',
  });
});
