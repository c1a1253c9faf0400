/*
 * Checks on a simulated Android phone that two simultaneous requests share one reading of the user
 * agent and send it without its non-ASCII characters.
 */
import { requireNativeModule } from 'expo';
import { fetchWithBrowserUserAgent } from './fetchWithBrowserUserAgent';

jest.unmock('@/Platform/Network/fetchWithBrowserUserAgent');
jest.mock('../os', () => ({ os: 'android' }));
jest.mock('expo', () => ({ requireNativeModule: jest.fn() }));

test('the user agent is read once and sent in ASCII', async () => {
  const getUserAgent = jest.fn(async () => 'Mozilla/5.0 (Linux; Android 10; 红米 Note) Chrome/91');
  jest.mocked(requireNativeModule).mockReturnValue({ getUserAgent });
  const fetchSpy = jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response());
  // Both calls start before the user agent has arrived, so the second must reuse the pending
  // promise.
  await Promise.all([
    fetchWithBrowserUserAgent('https://a.example'),
    fetchWithBrowserUserAgent('https://b.example'),
  ]);
  // Only 红米 is removed. The spaces on both sides of it stay, hence two in a row.
  expect(fetchSpy.mock.calls.map(([, init]) => init?.headers)).toEqual(
    Array(2).fill({ 'User-Agent': 'Mozilla/5.0 (Linux; Android 10;  Note) Chrome/91' }),
  );
  expect(getUserAgent).toHaveBeenCalledTimes(1);
});
