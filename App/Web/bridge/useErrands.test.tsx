/*
 * Floods a covered page's `useErrands` with 1000 errands, then brings the page back and checks
 * which of them run. Navigation is faked at two points: the mocked `useScreen` fixes the page's
 * key, while store dispatches switch the current route between that key and another.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { Navigation, NavigationActions } from '@/Navigation/NavigationRedux';
import { toNavigationState } from '@/Navigation/state';
import { useScreen } from '@/Navigation/useNavigation';
import { createAppStore } from '@/Store/createAppStore';
import { refused } from './requests';
import { useErrands } from './useErrands';

jest.mock('@/Navigation/useNavigation', () => ({ useScreen: jest.fn() }));
beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('when the reader is back, a page does what it may still ask for, and the newest of what it asked without end', async () => {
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
  const goTo = async (key: string) => {
    const state = toNavigationState({ routes: [{ key, name: key }] });
    await act(() => store.dispatch(NavigationActions.navigationChanged(state)));
    // Resumed errands queue up 600 ms apart, so 20 of them need 12 seconds; advancing by 20 lets
    // them all finish.
    await act(() => jest.advanceTimersByTimeAsync(20_000));
  };
  await goTo('article');
  const { result } = await renderHook(useErrands, { wrapper });

  const opened: number[] = [];
  const answers: unknown[] = [];
  for (let at = 0; at < 1000; at++) {
    const errand = {
      name: String(at),
      isStillGranted: async () => at !== 998,
      run() {
        opened.push(at);
        return {};
      },
    };
    await result.current(errand, (answer) => answers.push(answer));
  }
  expect(opened).toEqual([]);
  await goTo('page');
  // Only the newest 20 are kept, 980 to 999. Number 998 has lost its grant, so 19 run, but it is
  // still answered, with `refused`, which makes 20 answers.
  expect(opened).toHaveLength(19);
  expect(opened.at(-1)).toBe(999);
  expect(answers).toHaveLength(20);
  expect(answers.at(-2)).toEqual(refused);
});
