/*
 * Checks when failed requests are retried, using fake timers that also control `Date.now()`, so
 * retry times are exact. The first three tests drive one scheduler directly through timers,
 * responses and network changes; the last drives the hook through state changes. Failed requests
 * are kept in a set shared by the whole module, so the direct tests stop theirs before they
 * finish.
 */
import { renderHook } from '@testing-library/react-native';
import { browserDevice } from '../BrowserOnly/browserDevice.web';
import { createRetryScheduler, retryFailedRequests, useAutoRetry } from './autoRetry';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

/** Starts a request that always fails. Returns the times of its retries, in seconds. */
function startFailingRequest() {
  const startTime = Date.now();
  const retryTimes: number[] = [];
  const stop = createRetryScheduler()(() => retryTimes.push((Date.now() - startTime) / 1000));
  return { retryTimes, stop };
}
const advanceSeconds = (seconds: number) => jest.advanceTimersByTime(seconds * 1000);

test('a failed request is retried after the next response, then with growing delays', () => {
  const { retryTimes, stop } = startFailingRequest();
  advanceSeconds(1);
  // Simulate many responses in a row, as for the images of a list. Only the first response triggers a retry.
  for (let responses = 0; responses < 30; responses++) retryFailedRequests();
  expect(retryTimes).toEqual([1]);
  advanceSeconds(100);
  // The retry at 1 s doubles the delay from 2 to 4 s, so the next ones follow after 4, 8, 16 and
  // 32 s. The one after that would be due at 125 s, but the clock is at 101 s.
  expect(retryTimes).toEqual([1, 5, 13, 29, 61]);
  stop();
  retryFailedRequests();
  advanceSeconds(1000);
  expect(retryTimes).toHaveLength(5);
});

test('without any responses a request is retried after growing delays, and at once after the next response', () => {
  const { retryTimes, stop } = startFailingRequest();
  advanceSeconds(40);
  expect(retryTimes).toEqual([2, 6, 14, 30]);
  retryFailedRequests();
  expect(retryTimes.at(-1)).toBe(40);
  stop();
});

test('all failed requests are retried when the device is online again', () => {
  const { retryTimes, stop } = startFailingRequest();
  retryFailedRequests();
  advanceSeconds(1);
  browserDevice.setNetwork({ isConnected: false });
  // The response at 0 s used up the request's retry on response, and the timer isn't due until 4
  // s. Reconnecting allows such a retry again.
  expect(retryTimes).toEqual([0]);
  browserDevice.setNetwork({ isConnected: true });
  expect(retryTimes).toEqual([0, 1]);
  stop();
});

test('the delays grow until the request succeeds; after the next failure they are short again', async () => {
  const retry = jest.fn();
  const { rerender } = await renderHook(
    (state: 'failed' | 'loading' | 'loaded') => useAutoRetry(state, retry),
    { initialProps: 'failed' },
  );
  const failAgainAfter = async (state: 'loading' | 'loaded') => {
    await rerender(state);
    retry.mockClear();
    await rerender('failed');
    advanceSeconds(3);
    return retry.mock.calls.length;
  };
  advanceSeconds(3);
  // "loading" keeps the scheduler, whose delay is already 4 s, so nothing happens within 3 s.
  // "loaded" discards it, and a new one starts at 2 s.
  expect(await failAgainAfter('loading')).toBe(0);
  expect(await failAgainAfter('loaded')).toBe(1);
});
