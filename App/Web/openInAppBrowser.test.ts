/*
 * Drives openInAppBrowser through its failures and its success, with the platform's browser module
 * mocked so that nothing really opens. The table covers what stops a URL before the browser is
 * shown; the second test covers what the browser itself answers.
 */
import { isInAppBrowserAvailable, showInAppBrowser } from '@/Platform/Linking/inAppBrowser';
import { openInAppBrowser } from './openInAppBrowser';

jest.mock('@/Platform/Linking/inAppBrowser');
const available = jest.mocked(isInAppBrowserAvailable);
const show = jest.mocked(showInAppBrowser);

test.each([
  ['javascript://a.example', async () => true, 'MALFORM_URL'],
  ['https://a.example/a b', async () => true, 'MALFORM_URL'],
  ['https://a.example', async () => false, 'WEBVIEW_NOT_AVAILABLE'],
  ['https://a.example', () => Promise.reject(new Error('no response')), 'no response'],
])('%s is not opened', async (url, isAvailable, message) => {
  available.mockImplementation(isAvailable);
  expect(await openInAppBrowser(url)).toEqual({ isSuccess: false, message });
  expect(show).not.toHaveBeenCalled();
});

test('returns the result or the error of the browser', async () => {
  available.mockResolvedValue(true);
  // The two queued outcomes are used in order: the first call opens, the second rejects.
  show.mockResolvedValueOnce({ type: 'opened' }).mockRejectedValueOnce(new Error('no Chrome'));
  const open = () => openInAppBrowser('https://a.example', true);
  expect(await open()).toEqual({ isSuccess: true, message: '{"type":"opened"}' });
  // Browser errors are JSON-encoded, hence the inner quotes.
  expect(await open()).toEqual({ isSuccess: false, message: '"no Chrome"' });
  expect(show.mock.lastCall?.[1]).toMatchObject({ browserPackage: 'com.android.chrome' });
});
