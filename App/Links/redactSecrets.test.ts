import { redactSecrets } from './redactSecrets';

const signed = 'eyJhbGciOiJIUzI1NiJ9.eyJ1SWQiOjd9.c2lnbmVk-_';
const encoded = (url: string, times = 1): string =>
  times > 0 ? encodeURIComponent(encoded(url, times - 1)) : url;

test.each([
  // Parameters with a secret name
  ['https://a.example/verify?emailtoken=abc', 'https://a.example/verify'],
  [
    'https://a.example/?emailToken=abc&utm_source=mail#top',
    'https://a.example/?utm_source=mail#top',
  ],
  ['zabro://tab?name=我的&access%5Ftoken=abc', 'zabro://tab?name=我的'],
  ['https://a.example/#jwt=abc', 'https://a.example/'],
  [
    'https://a.example/?userPhone=912&utm_medium=email&userPin=1&otp_code=2',
    'https://a.example/?utm_medium=email',
  ],
  ['https://mail.example/?oauth=a&sessionId=3f&b=c', 'https://mail.example/?b=c'],
  ['https://a.example/?pwd=a&sig=b&user_pass=c&design=d', 'https://a.example/?design=d'],
  // Texts that look like a secret
  [`https://a.example/in/${signed}/now?a=${signed}`, 'https://a.example/in//now'],
  ['https://me:abc@a.example/?to=me%40b.example&b=c', 'https://a.example/?b=c'],
  ['https://a.example/off/me@b.example?call=%2B8529111-0001', 'https://a.example/off/'],
  ['https://a.example/off/me%2540b.example?u=me%252540b.example&b=c', 'https://a.example/off/?b=c'],
  [`打开 ${signed}，或写信给 me@b.example`, '打开 ，或写信给 '],
  // Nested URLs
  [
    `zabro://webview?url=${encoded('https://a.example/?b=%26&token=abc')}&c=1`,
    `zabro://webview?url=${encoded('https://a.example/?b=%26')}&c=1`,
  ],
  [`https://a.example/?next=${encoded('token=abc')}&b=c`, 'https://a.example/?b=c'],
  [
    `zabro://webview?url=${encoded('https://a.example/?token=abc', 2)}&c=1`,
    `zabro://webview?url=${encoded('https://a.example/')}&c=1`,
  ],
  [
    `https://a.example/to/${encoded('https://b.example/?token=a')}`,
    'https://a.example/to/https://b.example/',
  ],
  [`https://a.example/?b=${encoded('安', 6)}&c=1`, 'https://a.example/?c=1'],
  // JSON is cut off at the first secret
  [
    `https://a.example/?data=${encoded('{"b":1,"user":{"accessToken":"a/b=="},"c":2}')}&d=3`,
    `https://a.example/?data=${encoded('{"b":1,"user":{')}&d=3`,
  ],
  [
    String.raw`{"url":"https:\/\/a.example\/?b=c\u0026token\u003dabc"}`,
    String.raw`{"url":"https:\/\/a.example\/?b=c`,
  ],
])('%s is redacted to %s', (url, expected) => {
  expect(redactSecrets(url)).toBe(expected);
});

test.each([
  'https://a.example/token?key=%E4%BD&token#=',
  'zabro://article?id=64001&ts=1700000000000&authorId=7&opinion=9&event_session_id=8101',
  'https://a.example/icon@2x.png?at=2024-05-01T08:00:00%2B08:00&q=spring+20240501',
  '4/1700000000000/海岸/2024-05-01',
  `https://a.example/?data=${encoded('{"b":{"url":"https://b.example/?c=100%25"},"session":7}', 2)}`,
  `https://a.example/?b=${encoded('安', 5)}`,
])('%s stays unchanged', (url) => {
  expect(redactSecrets(url)).toBe(url);
});

test('a long text is truncated', () => {
  const text = redactSecrets(`zabro://article?id=7&b=${'🌊'.repeat(200_000)}`);
  expect(text).toMatch(/^zabro:\/\/article\?id=7&b=(🌊)+$/u);
  expect(text.length).toBeLessThanOrEqual(2000);
});

test.each([
  ['many equals signs', '='.repeat(2000)],
  ['many names', 'a='.repeat(2000)],
  ['a long name', `${'a'.repeat(1e5)}@${'b'.repeat(1e5)}`],
  ['half a token', 'eyJ-'.repeat(3e4)],
  ['many parameters', '?a=b&'.repeat(3e4)],
  ['invalid encodings', 'a%3D%E5%AEb'.repeat(3e3)],
  [
    'deeply nested URLs',
    Array.from({ length: 60 }).reduce<string>(
      (inner) => `https://a.example/?b=${encodeURIComponent(inner)}`,
      'https://a.example/?token=abc',
    ),
  ],
])('redacting a link with %s is fast', (_, value) => {
  // Measure CPU time, which other processes on a busy machine don't affect.
  const startUsage = process.cpuUsage();
  for (let times = 0; times < 100; times++) {
    expect(redactSecrets(`https://a.example/?b=${value}`)).not.toContain('abc');
  }
  expect(process.cpuUsage(startUsage).user / 1000).toBeLessThan(2000);
});
