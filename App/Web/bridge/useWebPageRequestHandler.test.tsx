/*
 * Tests how requests of a covered page are deferred, run on focus and answered. Both tests start
 * from `renderCoveredPage`, where the mocked `useScreen` pins the page's key and store dispatches
 * decide which screen is current. They then send requests while the article is on top and focus
 * the page to release them.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { Navigation, NavigationActions } from '@/Navigation/NavigationRedux';
import { toNavigationState } from '@/Navigation/state';
import { useScreen } from '@/Navigation/useNavigation';
import { createAppStore } from '@/Store/createAppStore';
import { rejected } from './requests';
import { useWebPageRequestHandler } from './useWebPageRequestHandler';

jest.mock('@/Navigation/useNavigation', () => ({ useScreen: jest.fn() }));
beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Calls the hook `useWebPageRequestHandler` in a web page's screen, which an article screen covers. */
async function renderCoveredPage() {
  const store = createAppStore({ slices: [Navigation], sagas: [] });
  jest.mocked(useScreen).mockReturnValue({
    key: 'page',
    routeName: 'WebView',
    params: {},
    setParams: jest.fn(),
  });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const focusScreen = async (key: string) => {
    const state = toNavigationState({ routes: [{ key, name: key }] });
    await act(() => store.dispatch(NavigationActions.navigationChanged(state)));
    // Long enough for 20 queued requests at 600 ms each (12 seconds), and well past the 5000 ms
    // after which leaving the page forgets the last opener.
    await act(() => jest.advanceTimersByTimeAsync(20_000));
  };
  await focusScreen('article');
  const { result } = await renderHook(useWebPageRequestHandler, { wrapper });
  // The first render's function stays usable after later renders, because the handler keeps its
  // changing state in refs and reads the route from the store.
  return { focusScreen, handleRequest: result.current };
}

test('the newest 20 deferred requests run when the screen is focused, unless the page has lost its access', async () => {
  const { focusScreen, handleRequest } = await renderCoveredPage();
  const opened: number[] = [];
  const responses: unknown[] = [];
  for (let at = 0; at < 1000; at++) {
    const request = {
      name: String(at),
      canRunWhileCovered: () => false,
      isStillGranted: async () => at !== 998,
      run() {
        opened.push(at);
        return {};
      },
    };
    await handleRequest(request, (response) => responses.push(response));
  }
  expect(opened).toEqual([]);
  await focusScreen('page');
  expect(opened).toHaveLength(19);
  expect(opened.at(-1)).toBe(999);
  expect(responses).toHaveLength(20);
  // Requests 980 to 999 survive the limit and are answered in order, so the second to last
  // response belongs to 998, which was refused without running.
  expect(responses.at(-2)).toEqual(rejected);
});

test('a covered page gets no response to a request that only ran during an earlier visit', async () => {
  const { focusScreen, handleRequest } = await renderCoveredPage();
  const run = jest.fn(() => ({}));
  const reply = jest.fn();
  const request = {
    name: 'share',
    canRunWhileCovered: () => false,
    isStillGranted: async () => true,
    run,
  };
  for (const count of [1, 2]) {
    await handleRequest(request, reply);
    // Still the count of the previous round: the new request is deferred, so its reply has to wait
    // for the focus below.
    expect(reply).toHaveBeenCalledTimes(count - 1);
    await focusScreen('page');
    expect(run).toHaveBeenCalledTimes(count);
    expect(reply).toHaveBeenCalledTimes(count);
    // Covering the page again clears the remembered opener. If it stayed, the second `share` would
    // match its name and be answered at once with the old result, without running.
    await focusScreen('article');
  }
});
