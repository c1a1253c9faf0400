/*
 * Pins down which messages of the sign-in page count, by sender and shown address as well as by
 * content, and which addresses belong to a provider. The build configuration is mocked with
 * example hosts that the table of origins refers to.
 */
import { isFromSignInPage, isProviderPage, parseSSOEvent } from './SSOEvents';

jest.mock('@/Backend/buildConfig', () => ({
  buildConfig: {
    VX_SSO_API_BASE_URL: 'https://sso.example/in',
    VX_SSO_API_CALLBACK_URL: 'https://callback.example/',
    WEB_HOSTNAME: 'news.example',
  },
}));

// The look-alike address begins with the whole origin but continues with a dot instead of a slash,
// so a prefix test without the slash would let it through.
test.each([
  ['the sign-in page', 'https://sso.example', 'https://sso.example/in?a=1', true],
  ['the callback', 'https://callback.example', 'https://callback.example/', true],
  ["the publisher's own pages", 'https://www.news.example', 'https://www.news.example/a', true],
  ['a stranger', 'https://evil.example', 'https://evil.example/', false],
  [
    'the sign-in page as a frame of a stranger',
    'https://sso.example',
    'https://evil.example/',
    false,
  ],
  ['a look-alike', 'https://sso.example', 'https://sso.example.evil.example/', false],
  ['somebody on the way', 'http://sso.example', 'http://sso.example/in', false],
  ['nobody', 'null', 'about:blank', false],
])('%s: %s on %s is heard: %s', (_, origin, shownUrl, isHeard) => {
  expect(isFromSignInPage({ data: '', origin }, shownUrl)).toBe(isHeard);
});

test('only what a sign-in page can say is an event', () => {
  const read = (data: string) => parseSSOEvent({ data, origin: '' });
  const event = { type: 'SSO_TWITTER_SUCCESS', authorization: 'token' };
  expect(read(JSON.stringify(event))).toMatchObject({ ...event, outcome: 'signIn' });
  // The last sample is cut off, so `JSON.parse` throws, while "INIT" parses well but has no
  // outcome. Both must give undefined instead of an error.
  for (const other of ['', 'null', '{}', '{"type":"INIT"}', '{"type":{}}', '{"type'])
    expect(read(other)).toBeUndefined();
});

test('providers are known by their whole address', () => {
  expect(isProviderPage('https://m.facebook.com/login.php?next=1')).toBe(true);
  expect(isProviderPage('https://api.twitter.com.evil.example/')).toBe(false);
});
