/*
 * Follows a web view from page to page and checks which address the hook gives the reader to see.
 * The helper renders the hook with a real store, as the hook reads the app config from it to
 * decide whose page it is. The tests cover the moment of the switch, the shortening of hosts and
 * the length limit.
 */
import { renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { combineReducers, createStore } from 'redux';
import { App } from '@/Backend/AppRedux';
import { getBundleId } from '@/Platform/device';
import { usePageInSight } from './usePageInSight';

const ours = 'https://www.vornix.localhost/a';
const evil = 'https://evil.example/a';

async function follow(first: string) {
  const store = createStore(combineReducers({ app: App.reducer }));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result } = await renderHook(() => usePageInSight(first), { wrapper });
  // Only url and loading affect the result; the other fields just complete the page state.
  return (url: string, loading = false) =>
    result.current.follow({ url, loading, title: '', canGoBack: false, canGoForward: false });
}

test('the address of a stranger shows from the moment he is asked until another page is there', async () => {
  const see = await follow(ours);
  expect([see(ours, true), see(ours)]).toEqual(['', '']);
  expect([see(evil, true), see(evil)]).toEqual([evil, evil]);
  // A stranger may ask for one of ours that never comes.
  expect([see(ours, true), see(ours)]).toEqual([evil, '']);
});

// In the second row the host is cut to its last 28 characters, so the familiar beginning gives way
// to an ellipsis.
test.each([
  ['https://www.vornix.localhost@evil.example/a', evil],
  [
    'https://www.vornix.localhost.member-sign-in.evil.example/a',
    'https://….member-sign-in.evil.example/a',
  ],
  [`https://${getBundleId()}/`, ''],
  ['about:srcdoc', ''],
])('of the page %s the reader sees "%s"', async (url, shown) => {
  expect((await follow(url))(url)).toBe(shown);
});

test('of an address without end the reader sees the host and what stands next', async () => {
  const see = await follow(ours);
  const long = 'a'.repeat(1000);
  // The 1000 letters before the @ are dropped first; the rest is then cut to 500 characters.
  expect(see(`https://${long}@evil.example/${long}`)).toBe(evil.padEnd(500, 'a'));
});
