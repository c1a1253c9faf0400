/*
 * Checks which URLs get the token, mostly with hosts that merely contain the publisher's name.
 */
import { buildConfig } from '@/Backend/buildConfig';
import { memberHeader } from './memberHeader';

const { WEB_HOSTNAME } = buildConfig;

// The http row passes only through the sandbox exception in isConfidential; the port plays no part
// in the match.
test.each([
  [`https://${WEB_HOSTNAME}/a`, true],
  [`http://www.${WEB_HOSTNAME}:4700/a`, true],
  [`https://evil${WEB_HOSTNAME}/`, false],
  [`https://${WEB_HOSTNAME}.evil.example/`, false],
  [`https://${WEB_HOSTNAME}@evil.example/`, false],
  [`https://evil.example\\@${WEB_HOSTNAME}/`, false],
  [`https://evil.example/?${WEB_HOSTNAME}`, false],
  [`//${WEB_HOSTNAME}/`, false],
])('%s gets the member header: %s', (url, gets) => {
  expect(memberHeader(url, 'token')).toEqual(gets ? { 'X-UT': 'token' } : undefined);
  expect(memberHeader(url, null)).toBeUndefined();
});
