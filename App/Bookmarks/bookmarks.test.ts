import AsyncStorage from '@react-native-async-storage/async-storage';
import { account } from '@/Account/feature';
import { SessionActions } from '@/Account/Member/SessionRedux';
import { AuthActions } from '@/Account/SignOn/AuthRedux';
import { authSagas } from '@/Account/SignOn/AuthSagas';
import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { components } from '@/Components/feature';
import { getItemsAction, getListFromState } from '@/Lists';
import { lists } from '@/Lists/feature';
import { navigation } from '@/Navigation/feature';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { BottomTabRoutes } from '@/Navigation/route';
import { reportNetworkResponse } from '@/Platform/Network/autoRetry';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { BookmarkActions } from './BookmarkRedux';
import { canDeleteAllSelector, listParams } from './BookmarkSelectors';
import { bookmarks } from './feature';

jest.mock('@/Platform/Storage/encryption', () => ({
  encryptText: async (text: string) => text,
  decryptText: async (text: string) => text,
}));

const server = fakeServer();
const one = { articleId: '1', articleUrl: 'https://news.example/1' };
const two = { articleId: '2', articleUrl: 'https://news.example/2' };
const profileOf = (...ids: string[]) => ({
  body: { result: { account: { bookmarks: ids.map((id) => ({ id, articleUrl: '' })) } } },
});

beforeEach(() => AsyncStorage.clear());
afterEach(() => void jest.useRealTimers());

async function openApp() {
  const others = withSlicesOnly(account, backend, components, navigation);
  const app = await startApp(bookmarks, lists, others, { sagas: authSagas });
  const { getState } = app;
  const kept = () =>
    getState()
      .bookmark.articles.map(({ id }) => id)
      .join();
  const toast = () => getState().toastr.currentMessage.message?.toastrType;
  return { ...app, kept, toast };
}

async function start() {
  const app = await openApp();
  server.respond = () => profileOf();
  await app.run();
  await app.run(AuthActions.authLogIn({ authorization: 'token' }));
  server.requests.length = 0;
  return app;
}

test('a sign-in asks for the ids with the new token, and the marks survive the answer', async () => {
  const { run, getState, kept } = await start();
  server.respond = () => profileOf('1', '2');
  await run(AuthActions.authLogIn({ authorization: 'other' }));
  expect(server.requests).toMatchObject([
    { path: 'vornix/profile', headers: { authorization: 'other' } },
  ]);
  await run(BookmarkActions.toggleBookmarkArticleIsSelected('2'));
  await run(BookmarkActions.getBookmarkArticleIds());
  expect(kept()).toBe('1,2');
  expect(getState().bookmark).toMatchObject({
    isSync: true,
    fetching: false,
    articles: [{ isSelectedForRemove: false }, { isSelectedForRemove: true }],
  });
});

test('what the member service knows is taken over; with a single sign-on its own list counts', async () => {
  const arrived = SessionActions.memberArrived([two, 'unreadable']);
  const guest = await openApp();
  await guest.run(arrived);
  expect(guest.kept()).toBe('2');

  const { run, kept } = await start();
  server.respond = () => profileOf('1');
  await run(SessionActions.logoutSuccess(), arrived);
  expect(kept()).toBe('1');
});

test('what is kept offline is there at once, and all of it arrives in its order', async () => {
  const { run, kept, toast } = await start();
  await run(
    NetworkStateActions.updateIsConnected(false),
    BookmarkActions.addBookmarkArticles([one]),
    BookmarkActions.addBookmarkArticles([two]),
    BookmarkActions.removeBookmarkArticles([one]),
  );
  expect([kept(), server.requests.length]).toEqual(['2', 0]);
  await run(NetworkStateActions.updateIsConnected(true));
  expect(server.requests).toMatchObject([
    { path: 'collection', query: one, headers: { authorization: 'Bearer token' } },
    { path: 'collection', query: two },
    { path: 'del_collect', query: { del_info_collection: JSON.stringify([one]) } },
  ]);
  expect([kept(), toast()]).toEqual(['2', 'SUCCESS']);
});

test('what the server refuses is undone, and the reader is told', async () => {
  const { run, getState, kept, toast } = await start();
  await run(BookmarkActions.addBookmarkArticles([one]));
  server.respond = () => ({ status: 500 });
  await run(BookmarkActions.addBookmarkArticles([two]));
  expect([kept(), toast()]).toEqual(['1', 'SUCCESS']);
  expect(getState().toastr.messages.toArray()).toMatchObject([{ toastrType: 'ERROR' }]);
  await run(BookmarkActions.removeBookmarkArticles([one]));
  expect(kept()).toBe('1');
  expect(getState().bookmark.fetching).toBe(false);
});

test.each([
  ['refused', 500, '发生错误，请重试'],
  ['left without an answer', 504, '没有收到回应，可能已经送达'],
])('a change that is %s says so', async (_, status, text) => {
  for (const change of [
    BookmarkActions.addBookmarkArticles([one]),
    BookmarkActions.removeBookmarkArticles([one]),
  ]) {
    const { run, getState } = await start();
    server.respond = () => ({ status });
    await run(change);
    expect(getState().toastr.currentMessage.message?.title).toBe(text);
  }
});

test('when the answer to a change gets lost, the ids tell what has become of it', async () => {
  const { run, getState, kept } = await start();
  const isCurrent = () => canDeleteAllSelector(getState());
  const keep = (...ids: string[]) => {
    server.respond = ({ path }) =>
      path === 'vornix/profile' ? profileOf(...ids) : { status: 504 };
  };
  keep('1', '2');
  await run(BookmarkActions.addBookmarkArticles([one]));
  expect([kept(), isCurrent()]).toEqual(['1,2', true]);
  keep('2');
  await run(BookmarkActions.removeBookmarkArticles([one]));
  // The reader may not know that: his next tap would delete all.
  expect([kept(), isCurrent()]).toEqual(['2', false]);
  await run(BookmarkActions.unselectBookmarkArticlesAll());
  expect(isCurrent()).toBe(true);
});

test('a long list loses the one that is taken off; no other is left out, and set anew it is back', async () => {
  const all = Array.from({ length: 50 }, (_, at) => `${at + 1}`);
  let shelf = all;
  const { run, getState } = await start();
  server.respond = ({ path, query }) => {
    const { articleId = '', page = '0', del_info_collection = '[]' } = query;
    const from = Number(page);
    if (path === 'collection') shelf = [articleId, ...shelf];
    const gone: { articleId: string }[] = JSON.parse(del_info_collection);
    shelf = shelf.filter((id) => !gone.some((one) => one.articleId === id));
    if (path === 'vornix/profile') return profileOf(...shelf);
    const items = shelf
      .slice(from, from + 20)
      .map((id) => ({ vxktype: 1, data: { articleId: id } }));
    return { body: { result: { items, nextOffset: from + 20 < shelf.length ? from + 20 : '' } } };
  };
  const list = () => getListFromState(getState(), listParams);
  const ids = () => list().listItemInfos.map(({ id }) => id);
  const readOn = () => run(getItemsAction(listParams, list().nextOffset));
  await readOn();
  await readOn();

  server.requests.length = 0;
  const far = [{ articleId: '35', articleUrl: '' }];
  await run(BookmarkActions.removeBookmarkArticles(far));
  const others = all.filter((id) => id !== '35');
  expect(ids()).toEqual(others.slice(0, 39));
  expect(server.requests.map(({ path }) => path)).toEqual(['del_collect', 'vornix/profile']);
  expect(canDeleteAllSelector(getState())).toBe(true);
  await readOn();
  expect(ids()).toEqual(others.slice(0, 40));
  await readOn();
  expect(ids()).toEqual(others);
  await run(BookmarkActions.addBookmarkArticles(far));
  expect(ids()).toEqual(['35', ...others]);

  const every = all.map((articleId) => ({ articleId, articleUrl: '' }));
  await run(BookmarkActions.removeBookmarkArticles(every));
  expect(ids()).toEqual([]);
  await run(BookmarkActions.addBookmarkArticles(far));
  expect(ids()).toEqual(['35']);
});

test('ids that were on their way do not undo a change made meanwhile', async () => {
  const { run, begin, kept } = await start();
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  server.respond = async () => {
    await released;
    return profileOf();
  };
  await begin(BookmarkActions.getBookmarkArticleIds(), BookmarkActions.addBookmarkArticles([one]));
  server.respond = () => profileOf('1');
  release();
  await run();
  expect(server.requests.map(({ path }) => path)).toEqual([
    'vornix/profile',
    'collection',
    'vornix/profile',
  ]);
  expect(kept()).toBe('1');
});

test('a refused token signs out, and nothing that waited reaches the next member', async () => {
  const { run, getState, kept } = await start();
  server.respond = () => ({ body: { code: 200, msg: 'fail' } });
  await run(BookmarkActions.addBookmarkArticles([one]), BookmarkActions.addBookmarkArticles([two]));
  expect(server.requests).toHaveLength(1);
  expect(getState().auth.authorization).toBeNull();
  server.respond = () => profileOf();
  await run(AuthActions.authLogIn({ authorization: 'next' }));
  expect(server.requests.map(({ path }) => path)).toEqual(['collection', 'vornix/profile']);
  expect(kept()).toBe('');
});

test('bookmarks are there after a restart, without the profile service too', async () => {
  const { run } = await start();
  await run(BookmarkActions.addBookmarkArticles([one]));
  server.respond = () => ({ status: 500 });
  server.requests.length = 0;
  const { run: runAgain, getState, kept } = await openApp();
  await runAgain();
  expect([kept(), getState().bookmark.fetching]).toEqual(['1', false]);
  expect(server.requests).toHaveLength(6);
});

test('what was changed offline reaches the server after a restart in a tunnel, once', async () => {
  const { run } = await start();
  await run(BookmarkActions.addBookmarkArticles([one]));
  await run(
    NetworkStateActions.updateIsConnected(false),
    BookmarkActions.addBookmarkArticles([two]),
    BookmarkActions.removeBookmarkArticles([one]),
  );
  server.respond = () => Promise.reject(new Error('there is a tunnel'));
  const { run: runAgain, begin, kept, toast } = await openApp();
  await begin();
  expect([kept(), toast()]).toEqual(['2', undefined]);
  server.requests.length = 0;
  server.respond = ({ path }) => (path === 'vornix/profile' ? profileOf('2') : {});
  reportNetworkResponse();
  await runAgain();
  expect([kept(), toast()]).toEqual(['2', 'SUCCESS']);
  const sent = ['collection_list_app_vxk', 'collection', 'del_collect', 'vornix/profile'];
  expect(server.requests.map(({ path }) => path)).toEqual(sent);
  await (await openApp()).run();
  expect(server.requests.map(({ path }) => path)).toEqual([...sent, 'vornix/profile']);
});

test.each([
  ['alone has failed, and he is told', /^collection$/, '2', 'ERROR'],
  ['though its service answers with an error has failed, too', /^collection$/, '2', 'ERROR', 500],
  ['with all of its service waits', /^(collection|del_collect)/, '2,1', undefined],
  ['with all else waits', /^/, '2,1', undefined],
])('a change that breaks off again and again %s', async (_, cut, expected, told, status = 200) => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  const { begin, kept, toast } = await start();
  server.respond = ({ path, query }) => {
    if (cut.test(path) && query.articleId !== '2') throw new Error('out of reach');
    return path.startsWith('collection_list') ? { ...profileOf('2'), status } : profileOf('2');
  };
  await begin(
    BookmarkActions.addBookmarkArticles([one]),
    BookmarkActions.addBookmarkArticles([two]),
  );
  await jest.advanceTimersByTimeAsync(60_000);
  expect([kept(), toast()]).toEqual([expected, told]);
});

test('after a long outage of their service what waits goes with the next change', async () => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  const { begin, toast } = await start();
  server.respond = ({ path }) => {
    if (path.startsWith('collection')) throw new Error('out of reach');
    return profileOf('2');
  };
  await begin(BookmarkActions.addBookmarkArticles([one]));
  await jest.advanceTimersByTimeAsync(3_600_000);
  expect(toast()).toBeUndefined();
  server.respond = () => profileOf('2');
  server.requests.length = 0;
  await begin(BookmarkActions.addBookmarkArticles([two]));
  await jest.advanceTimersByTimeAsync(100);
  const added = server.requests.filter(({ path }) => path === 'collection');
  expect(added.map(({ query }) => query.articleId)).toEqual(['1', '2']);
});

test('a member who comes back to the first tab gets the ids anew, a guest asks for nothing', async () => {
  const { run, getState } = await start();
  const goTo = (currentRouteName: string) =>
    NavigationActions.navigationChanged({ ...getState().navigation, currentRouteName });
  await run(goTo('ArticleDetail'));
  expect(server.requests).toHaveLength(0);
  await run(goTo(BottomTabRoutes.Home), goTo(BottomTabRoutes.Home));
  expect(server.requests).toHaveLength(1);
  await run(AuthActions.authLogout(), goTo('ArticleDetail'), goTo(BottomTabRoutes.Home));
  expect(server.requests).toHaveLength(1);
});
