/*
 * Drives the hook of a comment bar inside a started app with a fake server and checks what becomes
 * of a text when the bar closes, a send is rejected, the account changes or the app goes to the
 * background. `openBar` mounts the hook, and the tests then set the bar's state through the store
 * instead of tapping buttons. `getStoredTexts` starts a second app, so it shows what would survive
 * a restart, while `app.getState()` and `result` show what the running app still holds.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationRouteContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { AuthActions } from '@/Account';
import { account } from '@/Account/feature';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { pickSlices, startApp } from '@/Store/startApp';
import { ArticleDetailActions } from './ArticleDetailRedux';
import type { CommentBarState } from './CommentBarState';
import { DraftActions } from './DraftRedux';
import { comments } from './feature';
import { useCommentBar } from './useCommentBar';

jest.mock('@/Platform/appState', () => jest.requireActual('@/Platform/appState.web'));

// Jest waits for the returned promise. Without it, a draft stored by one test could turn up in the
// app that the next one starts.
beforeEach(() => AsyncStorage.clear());

createFakeServer();

const article = { articleId: '7', title: '灯塔', commentUrl: 'https://news.example/7' };
const { setArticleDetailAction } = ArticleDetailActions;

const start = () => startApp(comments, pickSlices(account, backend, components, i18n, navigation));

/** Restarts the app and returns the texts of the stored drafts. */
const getStoredTexts = async () =>
  (await start()).getState().drafts.entries.map(({ draft }) => draft.text);

async function openBar() {
  const app = await start();
  // The hook reads the same store that the helpers dispatch to. The route has the key that is also
  // passed as `screenKey`, and no navigator is needed.
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={app}>
      <NavigationRouteContext value={{ key: 'above', name: 'ArticleDetail', params: undefined }}>
        {children}
      </NavigationRouteContext>
    </Provider>
  );
  const bar = await renderHook(() => useCommentBar('above', article), { wrapper });
  const setAction = (action: CommentBarState) =>
    act(() => app.dispatchAndFlush(setArticleDetailAction('above', action)));
  const signIn = (authorization: string) =>
    act(() => app.dispatchAndFlush(AuthActions.updateAuthToken({ authorization })));
  // Read `result.current` again after each step: every render replaces it.
  return { app, setAction, signIn, ...bar };
}

test('closing an article keeps the draft of a covered screen with the same article', async () => {
  const { app, setAction, unmount } = await openBar();
  const draft = { type: 'comment', text: '好' } as const;
  const below = { owner: '', fieldId: '7' };
  // Puts a draft for article 7 into the store as if another bar held it. The 1 must come back as
  // `sentAfter` at the end.
  await act(() =>
    app.dispatchAndFlush(
      DraftActions.draftSent(below, draft, 1),
      DraftActions.draftReturned(draft, 'inField'),
    ),
  );
  // Nothing is typed before the unmount, so this bar has no text of its own that could replace the
  // draft.
  await setAction({ type: 'comment' });
  await unmount();
  expect(app.getState().drafts.entries).toMatchObject([{ draft, sentAfter: 1 }]);
});

test('text typed just after the tap on the send button is kept when the server rejects the comment', async () => {
  const { setAction, result } = await openBar();
  await setAction({ type: 'comment' });
  await act(() => result.current.onChangeText('好'));
  await setAction({ type: 'pendingComment' });
  await act(() => result.current.onChangeText('好的'));
  // A rejected text comes back as `text` of the next action. The input already contains it, so the
  // result is '好的', not '好的' with a second line '好'.
  await setAction({ type: 'comment', text: '好' });
  expect(result.current.text).toBe('好的');
});

test('after an account change the input is empty, and the draft is kept in memory only for its owner', async () => {
  const { setAction, signIn, result } = await openBar();
  await signIn('one');
  await setAction({ type: 'comment' });
  await act(() => result.current.onChangeText('好'));
  await signIn('another');
  expect(result.current.text).toBe('');
  // The restarted app finds nothing, yet the running one still has the text when the first account
  // returns.
  expect(await getStoredTexts()).toEqual([]);
  await signIn('one');
  expect(result.current.text).toBe('好');
});

test('in the background the text stays in the input and is stored on the device', async () => {
  const { app, setAction, signIn, result } = await openBar();
  await signIn('one');
  await setAction({ type: 'comment' });
  // The second round must replace the stored text, not add an entry, and the cleared input must
  // remove it: ['好'], ['好的'], then [].
  for (const text of ['好', '好的', '']) {
    await act(() => result.current.onChangeText(text));
    await act(() => browserDevice.setAppState('background'));
    await app.dispatchAndFlush();
    expect(result.current.text).toBe(text);
    expect(await getStoredTexts()).toEqual(text ? [text] : []);
  }
});
