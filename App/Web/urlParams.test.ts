/*
 * Checks how the common params merge with a query that is already there.
 */
import { os } from '@/Platform/os';
import { withCommonParams } from './urlParams';

test('adds the common params, and keeps the other params of the URL', () => {
  // The existing os value is replaced in place, so it stays first.
  const url = withCommonParams('https://a.example/b?os=x&c=%26', 'zh-Hant-TW');
  expect([...new URL(url).searchParams]).toEqual([
    ['os', os],
    ['c', '&'],
    ['platform', 'app'],
    ['appVersion', expect.stringMatching(/^\d+$/)],
    ['language', 'zh-Hant-TW'],
  ]);
  expect(withCommonParams('no URL')).toBe('no URL');
});
