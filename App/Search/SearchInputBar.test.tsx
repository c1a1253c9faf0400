/*
 * Tests the search field from the outside: what a submit sends, when the clear button shows, and
 * when a new prop replaces typed text. Each test gets its own store, mocks and helpers from
 * `start`.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { Session } from '@/Account/Member/SessionRedux';
import { Tracker } from '@/Analytics/Tracker';
import { App } from '@/Backend/AppRedux';
import { createAppStore } from '@/Store/createAppStore';
import { SearchInputBar } from './SearchInputBar';

async function start(searchTerm?: string) {
  const store = createAppStore({ slices: [App, Session], sagas: [] });
  // `spyOn` returns the existing spy if there is one, so the calls of earlier tests have to be
  // cleared.
  const tracked = jest.spyOn(Tracker, 'trackEvent').mockClear();
  const [onSearch, onClear] = [jest.fn(), jest.fn()];
  const bar = (term?: string) => (
    <Provider store={store}>
      <SearchInputBar searchTerm={term} onSearch={onSearch} onClearSearchTerm={onClear} />
    </Provider>
  );
  const { rerender } = await render(bar(searchTerm));
  // Looks the field up on each call, so `text` reads the value of the latest render.
  const field = () => screen.getByTestId('searchResult-searchBar-input');
  return {
    onSearch,
    onClear,
    tracked,
    setTerm: (term?: string) => rerender(bar(term)),
    typeIn: (text: string) => fireEvent.changeText(field(), text),
    submit: () => fireEvent(field(), 'submitEditing'),
    text: () => field().props.value,
  };
}
/**
 * `queryByRole` returns null for a missing button, where `getByRole` would throw.
 */
const clearButton = () => screen.queryByRole('button', { name: '清除' });

// A single space counts as a term. For 0 times, `Array(0).fill` gives an empty list, so the same
// lines check that nothing was sent.
test.each([
  ['台风', 1],
  [' ', 1],
  ['', 0],
])('submitting "%s" searches %d times', async (term, times) => {
  const { typeIn, submit, onSearch, tracked } = await start();
  await typeIn(term);
  await submit();
  expect(onSearch.mock.calls).toEqual(Array(times).fill([term]));
  expect(tracked.mock.calls.map(([, action]) => action)).toEqual(Array(times).fill('Search'));
});

test('the clear button is visible while there is text', async () => {
  const { typeIn, text, onClear } = await start();
  expect(clearButton()).toBeNull();
  await typeIn('台');
  await fireEvent.press(screen.getByRole('button', { name: '清除' }));
  expect([text(), clearButton()]).toEqual(['', null]);
  expect(onClear).toHaveBeenCalledTimes(1);
});

// Passing 台风 again is no change of the prop, so the typed 台风天 stays; 奥运 differs and replaces it.
test('only a new term replaces the text that the user has typed', async () => {
  const { typeIn, text, setTerm } = await start('台风');
  await typeIn('台风天');
  await setTerm('台风');
  expect(text()).toBe('台风天');
  await setTerm('奥运');
  expect(text()).toBe('奥运');
});
