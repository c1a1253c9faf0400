/*
 * Checks which URL useWebViewPageTrust returns as a WebView moves between pages. Each test renders
 * the hook with a store of its own and gets its update function, so the visible page carries over
 * between calls of one test but not between tests.
 */
import { renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { combineReducers, createStore } from 'redux';
import { App } from '@/Backend/AppRedux';
import { getBundleId } from '@/Platform/device';
import { useWebViewPageTrust } from './useWebViewPageTrust';

const ours = 'https://www.vornix.localhost/a';
const evil = 'https://evil.example/a';

async function renderPage(initialUrl: string) {
  const store = createStore(combineReducers({ app: App.reducer }));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result } = await renderHook(() => useWebViewPageTrust(initialUrl), { wrapper });
  // Reads result.current at each call. Without a second argument, the call stands for a page that
  // has finished loading.
  return (url: string, loading = false) =>
    result.current.update({ url, loading, title: '', canGoBack: false, canGoForward: false });
}

test('the URL of an untrusted page is shown from its request until another page has loaded', async () => {
  const update = await renderPage(ours);
  expect([update(ours, true), update(ours)]).toEqual(['', '']);
  expect([update(evil, true), update(evil)]).toEqual([evil, evil]);
  // If an untrusted page navigates to a trusted URL that never loads, the untrusted URL must stay visible.
  expect([update(ours, true), update(ours)]).toEqual([evil, '']);
});

test.each([
  ['https://www.vornix.localhost@evil.example/a', evil],
  [
    'https://www.vornix.localhost.member-sign-in.evil.example/a',
    'https://….member-sign-in.evil.example/a',
  ],
  [`https://${getBundleId()}/`, ''],
  ['about:srcdoc', ''],
])('for the page %s the URL "%s" is shown', async (url, shown) => {
  expect((await renderPage(url))(url)).toBe(shown);
});

test('a long URL is cut after the host and the start of the path', async () => {
  const update = await renderPage(ours);
  const long = 'a'.repeat(1000);
  // The expected URL has 22 characters before padding; its last one is already the first a of the
  // path.
  expect(update(`https://${long}@evil.example/${long}`)).toBe(evil.padEnd(500, 'a'));
});
