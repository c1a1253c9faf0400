import { withoutSecrets } from './withoutSecrets';

test.each([
  ['https://a.example/verify?emailtoken=abc', 'https://a.example/verify'],
  [
    'https://a.example/?emailToken=abc&utm_source=mail#top',
    'https://a.example/?utm_source=mail#top',
  ],
  ['zabro://tab?name=我的&access%5Ftoken=abc', 'zabro://tab?name=我的'],
  ['https://a.example/#jwt=abc', 'https://a.example/'],
  [
    'https://a.example/?email=a%40b.example&userPhone=912&utm_medium=email',
    'https://a.example/?utm_medium=email',
  ],
  [
    `zabro://webview?url=${encodeURIComponent('https://a.example/?b=%26&token=abc')}&c=1`,
    `zabro://webview?url=${encodeURIComponent('https://a.example/?b=%26')}&c=1`,
  ],
  ['https://a.example/token?key=%E4%BD&token#=', 'https://a.example/token?key=%E4%BD&token#='],
])('%s is reported as %s', (address, reported) => {
  expect(withoutSecrets(address)).toBe(reported);
});
