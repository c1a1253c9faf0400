/*
 * Checks which page messages the sign-in screen may act on. `isFromSignInPage` judges the sender
 * by comparing the message's origin with the URL on display, `parseSSOEvent` judges the content,
 * and `isSocialLoginPage` judges only a URL. The three are tested separately, so each test leaves
 * the inputs that its function ignores empty.
 */
import { isFromSignInPage, isSocialLoginPage, parseSSOEvent } from './SSOEvents';

// `SSOEvents` reads these URLs once, while it is being imported. Jest moves this call above the
// imports, so the values are there in time.
jest.mock('@/Backend/buildConfig', () => ({
  buildConfig: {
    VX_SSO_API_BASE_URL: 'https://sso.example/in',
    VX_SSO_API_CALLBACK_URL: 'https://callback.example/',
    WEB_HOSTNAME: 'news.example',
  },
}));

test.each([
  ['the sign-in page', 'https://sso.example', 'https://sso.example/in?a=1', true],
  ['the callback', 'https://callback.example', 'https://callback.example/', true],
  ["the publisher's own pages", 'https://www.news.example', 'https://www.news.example/a', true],
  ['a third-party page', 'https://evil.example', 'https://evil.example/', false],
  [
    'the sign-in page in a frame of a third-party page',
    'https://sso.example',
    'https://evil.example/',
    false,
  ],
  ['a look-alike', 'https://sso.example', 'https://sso.example.evil.example/', false],
  ['the sign-in page over http', 'http://sso.example', 'http://sso.example/in', false],
  ['a page without an origin', 'null', 'about:blank', false],
])('%s: a message from %s on %s is accepted: %s', (_, origin, shownUrl, isAccepted) => {
  expect(isFromSignInPage({ data: '', origin }, shownUrl)).toBe(isAccepted);
});

test('ignores messages that are not sign-in events', () => {
  const parse = (data: string) => parseSSOEvent({ data, origin: '' });
  const event = { type: 'SSO_TWITTER_SUCCESS', authorization: 'token' };
  expect(parse(JSON.stringify(event))).toMatchObject({ ...event, outcome: 'signIn' });
  // The first and last strings make `JSON.parse` throw. `INIT` parses, but has no entry in the
  // outcome map.
  for (const other of ['', 'null', '{}', '{"type":"INIT"}', '{"type":{}}', '{"type'])
    expect(parse(other)).toBeUndefined();
});

test('recognizes pages of sign-in providers by the complete host', () => {
  // The second URL fails because the provider's prefix ends with a slash, right after the host.
  expect(isSocialLoginPage('https://m.facebook.com/login.php?next=1')).toBe(true);
  expect(isSocialLoginPage('https://api.twitter.com.evil.example/')).toBe(false);
});
