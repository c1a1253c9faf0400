import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationRouteContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { AuthActions } from '@/Account';
import { account } from '@/Account/feature';
import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { navigation } from '@/Navigation/feature';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import type { ArticleDetailAction } from './ArticleDetailAction';
import { ArticleDetailActions } from './ArticleDetailRedux';
import { DraftActions } from './DraftRedux';
import { comments } from './feature';
import { useCommentBar } from './useCommentBar';

jest.mock('@/Platform/appState', () => jest.requireActual('@/Platform/appState.web'));

beforeEach(() => AsyncStorage.clear());

fakeServer();

const article = { articleId: '7', title: '灯塔', commentUrl: 'https://news.example/7' };
const { setArticleDetailAction } = ArticleDetailActions;

const start = () =>
  startApp(comments, withSlicesOnly(account, backend, components, i18n, navigation));

/** The drafts that the next app launch restores. */
const textsOnDevice = async () =>
  (await start()).getState().drafts.entries.map(({ draft }) => draft.text);

async function openBar() {
  const app = await start();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={app}>
      <NavigationRouteContext value={{ key: 'above', name: 'ArticleDetail', params: undefined }}>
        {children}
      </NavigationRouteContext>
    </Provider>
  );
  const bar = await renderHook(() => useCommentBar('above', article), { wrapper });
  const become = (action: ArticleDetailAction) =>
    act(() => app.begin(setArticleDetailAction('above', action)));
  const signIn = (authorization: string) =>
    act(() => app.begin(AuthActions.updateAuthToken({ authorization })));
  return { app, become, signIn, ...bar };
}

test('an article that closes above itself takes no draft out of the field below', async () => {
  const { app, become, unmount } = await openBar();
  const draft = { type: 'comment', text: '好' } as const;
  const below = { owner: '', fieldId: '7' };
  await act(() =>
    app.begin(
      DraftActions.draftSent(below, draft, 1),
      DraftActions.draftReturned(draft, 'inField'),
    ),
  );
  await become({ type: 'comment' });
  await unmount();
  expect(app.getState().drafts.entries).toMatchObject([{ draft, sentAfter: 1 }]);
});

test('a letter that comes just after the press on the send button stays when the draft come back', async () => {
  const { become, result } = await openBar();
  await become({ type: 'comment' });
  await act(() => result.current.onChangeText('好'));
  await become({ type: 'pendingComment' });
  await act(() => result.current.onChangeText('好的'));
  await become({ type: 'comment', text: '好' });
  expect(result.current.text).toBe('好的');
});

test('what one reader has begun waits for him, but not on the device, and the next finds an empty field', async () => {
  const { become, signIn, result } = await openBar();
  await signIn('one');
  await become({ type: 'comment' });
  await act(() => result.current.onChangeText('好'));
  await signIn('another');
  expect(result.current.text).toBe('');
  expect(await textsOnDevice()).toEqual([]);
  await signIn('one');
  expect(result.current.text).toBe('好');
});

test('at rest the field stays as it is, and the device holds what stands in it, in case the phone ends the app', async () => {
  const { app, become, signIn, result } = await openBar();
  await signIn('one');
  await become({ type: 'comment' });
  for (const text of ['好', '好的', '']) {
    await act(() => result.current.onChangeText(text));
    await act(() => browserDevice.setAppState('background'));
    await app.begin();
    expect(result.current.text).toBe(text);
    expect(await textsOnDevice()).toEqual(text ? [text] : []);
  }
});
