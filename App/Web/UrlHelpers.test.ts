/*
 * Checks how the common parameters are merged into the query of a URL.
 */
import { os } from '@/Platform/os';
import { withCommonParams } from './UrlHelpers';

test('a page learns which app shows it, and keeps what its address says', () => {
  // `os` is replaced where it stands, and the encoded `&` in `c` must survive.
  const address = withCommonParams('https://a.example/b?os=x&c=%26', 'zh-Hant-TW');
  expect([...new URL(address).searchParams]).toEqual([
    ['os', os],
    ['c', '&'],
    ['platform', 'app'],
    ['appVersion', expect.stringMatching(/^\d+$/)],
    ['language', 'zh-Hant-TW'],
  ]);
  expect(withCommonParams('no address')).toBe('no address');
});
