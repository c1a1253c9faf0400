/*
 * Runs the bookmark slice, its sagas and the list against a fake server, then checks the stored
 * IDs, the toasts and the requests sent. `openApp` starts an app on whatever the storage holds,
 * and `start` also signs in and empties the request log. A test sets `server.respond` before the
 * action that needs the answer. Opening a second app within one test acts as a restart, because
 * both share the storage.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { account } from '@/Account/feature';
import { SessionActions } from '@/Account/Member/SessionRedux';
import { AuthActions } from '@/Account/Sso/AuthRedux';
import { authSagas } from '@/Account/Sso/AuthSagas';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { components } from '@/Components/feature';
import { createListRequestAction, getListFromState } from '@/Lists';
import { lists } from '@/Lists/feature';
import { navigation } from '@/Navigation/feature';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { BottomTabRoutes } from '@/Navigation/route';
import { retryFailedRequests } from '@/Platform/Network/autoRetry';
import { pickSlices, startApp } from '@/Store/startApp';
import { BookmarkActions } from './BookmarkRedux';
import { canDeleteAllSelector, listParams } from './BookmarkSelectors';
import { bookmarks } from './feature';

// Storage encryption is replaced with functions that return the text unchanged, so a reopened app
// can read what the previous one stored.
jest.mock('@/Platform/Storage/encryption', () => ({
  encryptText: async (text: string) => text,
  decryptText: async (text: string) => text,
}));

const server = createFakeServer();
const bookmark1 = { articleId: '1', articleUrl: 'https://news.example/1' };
const bookmark2 = { articleId: '2', articleUrl: 'https://news.example/2' };
/**
 * Builds the nested body that `parseIds` in the sagas reads. The order of the IDs becomes the
 * order of `articles`, so the first ID counts as the newest.
 */
const createProfile = (...ids: string[]) => ({
  body: { result: { account: { bookmarks: ids.map((id) => ({ id, articleUrl: '' })) } } },
});

beforeEach(() => AsyncStorage.clear());
// `void` drops the return value, because a Jest hook may return only undefined or a promise.
afterEach(() => void jest.useRealTimers());

async function openApp() {
  const others = pickSlices(account, backend, components, navigation);
  const app = await startApp(bookmarks, lists, others, { sagas: authSagas });
  const { getState } = app;
  // Joins the IDs with commas, newest first: two bookmarks give '2,1', and an empty list gives ''.
  const getIds = () =>
    getState()
      .bookmark.articles.map(({ id }) => id)
      .join();
  const toast = () => getState().toastr.currentMessage.message?.toastrType;
  return { ...app, getIds, toast };
}

async function start() {
  const app = await openApp();
  // Signing in requests the IDs, so the answer must be in place before that. The empty profile
  // leaves the test without bookmarks.
  server.respond = () => createProfile();
  await app.run();
  await app.run(AuthActions.authLogIn({ authorization: 'token' }));
  // Drops the requests of startup and sign-in, so a test counts only its own.
  server.requests.length = 0;
  return app;
}

test('signing in fetches the IDs with the new token, and a refresh keeps the selection', async () => {
  const { run, getState, getIds } = await start();
  server.respond = () => createProfile('1', '2');
  await run(AuthActions.authLogIn({ authorization: 'other' }));
  expect(server.requests).toMatchObject([
    { path: 'vornix/profile', headers: { authorization: 'other' } },
  ]);
  // The refresh builds new entries from the response, so the flag of bookmark 2 survives only
  // because `updateArticles` carries it over by ID.
  await run(BookmarkActions.toggleBookmarkArticleIsSelected('2'));
  await run(BookmarkActions.getBookmarkArticleIds());
  expect(getIds()).toBe('1,2');
  expect(getState().bookmark).toMatchObject({
    isSync: true,
    fetching: false,
    articles: [{ isSelectedForRemove: false }, { isSelectedForRemove: true }],
  });
});

test('bookmarks come from the member profile, or from the SSO profile if the user has a single sign-on', async () => {
  // The string can't be read as a bookmark. The guest still ends up with bookmark 2, so one bad
  // item doesn't discard the others.
  const memberSignedIn = SessionActions.memberSignedIn([bookmark2, 'unreadable']);
  const guest = await openApp();
  await guest.run(memberSignedIn);
  expect(guest.getIds()).toBe('2');

  const { run, getIds } = await start();
  server.respond = () => createProfile('1');
  // The SSO session from `start` is still there, so the member profile's bookmark 2 is stored
  // first and then replaced by bookmark 1 from the SSO profile.
  await run(SessionActions.logoutSuccess(), memberSignedIn);
  expect(getIds()).toBe('1');
});

test('offline changes show immediately and are sent in order once the device is online', async () => {
  const { run, getIds, toast } = await start();
  await run(
    NetworkStateActions.updateIsConnected(false),
    BookmarkActions.addBookmarkArticles([bookmark1]),
    BookmarkActions.addBookmarkArticles([bookmark2]),
    BookmarkActions.removeBookmarkArticles([bookmark1]),
  );
  // The local list goes from '1' to '2,1' to '2' while no request leaves the device.
  expect([getIds(), server.requests.length]).toEqual(['2', 0]);
  await run(NetworkStateActions.updateIsConnected(true));
  expect(server.requests).toMatchObject([
    { path: 'collection', query: bookmark1, headers: { authorization: 'Bearer token' } },
    { path: 'collection', query: bookmark2 },
    { path: 'del_collect', query: { del_info_collection: JSON.stringify([bookmark1]) } },
  ]);
  // The fake server still answers with an empty profile, so the remaining '2' also shows that no
  // ID request followed. The list was not loaded and the outcomes were clear, so none was needed.
  expect([getIds(), toast()]).toEqual(['2', 'SUCCESS']);
});

test('a change that the server rejects is undone, and a toast shows the error', async () => {
  const { run, getState, getIds, toast } = await start();
  await run(BookmarkActions.addBookmarkArticles([bookmark1]));
  server.respond = () => ({ status: 500 });
  await run(BookmarkActions.addBookmarkArticles([bookmark2]));
  expect([getIds(), toast()]).toEqual(['1', 'SUCCESS']);
  // The error waits in the queue behind the success toast of the first change, which is still the
  // current message.
  expect(getState().toastr.messages.toArray()).toMatchObject([{ toastrType: 'ERROR' }]);
  // The failed deletion takes bookmark 1 out of the store and then restores it.
  await run(BookmarkActions.removeBookmarkArticles([bookmark1]));
  expect(getIds()).toBe('1');
  expect(getState().bookmark.fetching).toBe(false);
});

test.each([
  ['that the server rejects', 500, '发生错误，请重试'],
  ['with an unknown outcome', 504, '没有收到回应，可能已经送达'],
])('a change %s shows the matching toast', async (_, status, text) => {
  // Adding and removing have separate sagas, so each gets a fresh app in which the error is the
  // first toast.
  for (const change of [
    BookmarkActions.addBookmarkArticles([bookmark1]),
    BookmarkActions.removeBookmarkArticles([bookmark1]),
  ]) {
    const { run, getState } = await start();
    server.respond = () => ({ status });
    await run(change);
    expect(getState().toastr.currentMessage.message?.title).toBe(text);
  }
});

test('if the outcome of a change is unknown, the IDs are fetched to find out', async () => {
  const { run, getState, getIds } = await start();
  const canDeleteAll = () => canDeleteAllSelector(getState());
  // Only the profile request gets an answer. Every other path returns 504, which counts as an
  // unknown outcome.
  const respondWithIds = (...ids: string[]) => {
    server.respond = ({ path }) =>
      path === 'vornix/profile' ? createProfile(...ids) : { status: 504 };
  };
  respondWithIds('1', '2');
  await run(BookmarkActions.addBookmarkArticles([bookmark1]));
  // The failed addition first removes bookmark 1 locally, then the fetched IDs bring it back. Only
  // deletions set `isDeletionUncertain`, so deleting all stays possible.
  expect([getIds(), canDeleteAll()]).toEqual(['1,2', true]);
  respondWithIds('2');
  await run(BookmarkActions.removeBookmarkArticles([bookmark1]));
  // The server has deleted bookmark 1 without a response. A second tap must not delete all other bookmarks.
  expect([getIds(), canDeleteAll()]).toEqual(['2', false]);
  // This is the action that the screen dispatches when edit mode opens. It resets the flag that
  // the uncertain deletion has set.
  await run(BookmarkActions.unselectBookmarkArticlesAll());
  expect(canDeleteAll()).toBe(true);
});

test('removing a bookmark from a long list skips no other entry, and adding it again shows it', async () => {
  const all = Array.from({ length: 50 }, (_, at) => `${at + 1}`);
  let storedIds = all;
  const { run, getState } = await start();
  // Imitates a server that stores the bookmarks, newest first, in pages of 20. With 50 IDs the
  // offsets 0, 20 and 40 are followed by 20, 40 and an empty string. The defaults let one handler
  // serve every path: a request without `del_info_collection` deletes nothing.
  server.respond = ({ path, query }) => {
    const { articleId = '', page = '0', del_info_collection = '[]' } = query;
    const from = Number(page);
    if (path === 'collection') storedIds = [articleId, ...storedIds];
    const deleted: { articleId: string }[] = JSON.parse(del_info_collection);
    storedIds = storedIds.filter((id) => !deleted.some(({ articleId }) => articleId === id));
    if (path === 'vornix/profile') return createProfile(...storedIds);
    const items = storedIds
      .slice(from, from + 20)
      .map((id) => ({ vxktype: 1, data: { articleId: id } }));
    return {
      body: { result: { items, nextOffset: from + 20 < storedIds.length ? from + 20 : '' } },
    };
  };
  const list = () => getListFromState(getState(), listParams);
  const ids = () => list().listItemInfos.map(({ id }) => id);
  // The first call passes null and so loads the first page. The second continues at offset 20,
  // which makes 40 entries.
  const loadMore = () => run(createListRequestAction(listParams, list().nextOffset));
  await loadMore();
  await loadMore();

  server.requests.length = 0;
  const bookmark35 = { articleId: '35', articleUrl: '' };
  await run(BookmarkActions.removeBookmarkArticles([bookmark35]));
  const others = all.filter((id) => id !== '35');
  // Of the 40 loaded entries 39 remain: 1 to 34 and 36 to 40.
  expect(ids()).toEqual(others.slice(0, 39));
  // The list still shows the newest bookmark, so only the IDs are fetched again and no page is
  // reloaded. That fetch sets `isSync` again, which the deletion had cleared.
  expect(server.requests.map(({ path }) => path)).toEqual(['del_collect', 'vornix/profile']);
  expect(canDeleteAllSelector(getState())).toBe(true);
  await loadMore();
  // The deletion moved later entries up by one, so a page from offset 40 would start at 42 and
  // skip 41. The expected list gains exactly 41, as a page from offset 20 provides.
  expect(ids()).toEqual(others.slice(0, 40));
  await loadMore();
  expect(ids()).toEqual(others);
  await run(BookmarkActions.addBookmarkArticles([bookmark35]));
  // Bookmark 35 is now the newest ID but missing from the list, so the first page is reloaded. The
  // entries of later pages stay.
  expect(ids()).toEqual(['35', ...others]);

  const allBookmarks = all.map((articleId) => ({ articleId, articleUrl: '' }));
  await run(BookmarkActions.removeBookmarkArticles(allBookmarks));
  expect(ids()).toEqual([]);
  // The list is empty but has loaded. If `isLoaded` depended on entries alone, this addition would
  // not reload the list and bookmark 35 would stay hidden.
  await run(BookmarkActions.addBookmarkArticles([bookmark35]));
  expect(ids()).toEqual(['35']);
});

test('a change during a request for the IDs is not undone by the response', async () => {
  const { run, dispatchAndFlush, getIds } = await start();
  // Holds back the first response until the addition is queued behind the request.
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  server.respond = async () => {
    await released;
    return createProfile();
  };
  await dispatchAndFlush(
    BookmarkActions.getBookmarkArticleIds(),
    BookmarkActions.addBookmarkArticles([bookmark1]),
  );
  // The pending request still uses the old handler and returns an empty profile. Only later
  // requests see bookmark 1.
  server.respond = () => createProfile('1');
  release();
  await run();
  // The first response is discarded because an addition is queued. The new ID request joins the
  // queue behind that addition, so its answer includes bookmark 1.
  expect(server.requests.map(({ path }) => path)).toEqual([
    'vornix/profile',
    'collection',
    'vornix/profile',
  ]);
  expect(getIds()).toBe('1');
});

test('a rejected token signs the user out, and queued changes are not sent for the next member', async () => {
  const { run, getState, getIds } = await start();
  // The status is a success, but this body counts as a rejected token.
  server.respond = () => ({ body: { code: 200, msg: 'fail' } });
  await run(
    BookmarkActions.addBookmarkArticles([bookmark1]),
    BookmarkActions.addBookmarkArticles([bookmark2]),
  );
  // Signing out cancels the running sequence together with its queue, so bookmark 2 is not sent,
  // not even after the next sign-in.
  expect(server.requests).toHaveLength(1);
  expect(getState().auth.authorization).toBeNull();
  server.respond = () => createProfile();
  await run(AuthActions.authLogIn({ authorization: 'next' }));
  expect(server.requests.map(({ path }) => path)).toEqual(['collection', 'vornix/profile']);
  expect(getIds()).toBe('');
});

test('bookmarks are restored after a restart, even if the profile request fails', async () => {
  const { run } = await start();
  await run(BookmarkActions.addBookmarkArticles([bookmark1]));
  server.respond = () => ({ status: 500 });
  server.requests.length = 0;
  const { run: runAgain, getState, getIds } = await openApp();
  await runAgain();
  // The ID comes from storage. The failed request must still clear `fetching`, or the flag would
  // stay set.
  expect([getIds(), getState().bookmark.fetching]).toEqual(['1', false]);
  expect(server.requests).toHaveLength(6);
});

test('offline changes are sent once after a restart, as soon as the server is reachable', async () => {
  const { run } = await start();
  await run(BookmarkActions.addBookmarkArticles([bookmark1]));
  await run(
    NetworkStateActions.updateIsConnected(false),
    BookmarkActions.addBookmarkArticles([bookmark2]),
    BookmarkActions.removeBookmarkArticles([bookmark1]),
  );
  server.respond = () => Promise.reject(new Error('no connection'));
  const { run: runAgain, dispatchAndFlush, getIds, toast } = await openApp();
  await dispatchAndFlush();
  // The restart takes both changes back and dispatches them again, which gives '2' without
  // duplicates. No toast appears, because the first change is still waiting for a retry.
  expect([getIds(), toast()]).toEqual(['2', undefined]);
  server.requests.length = 0;
  server.respond = ({ path }) => (path === 'vornix/profile' ? createProfile('2') : {});
  retryFailedRequests();
  await runAgain();
  expect([getIds(), toast()]).toEqual(['2', 'SUCCESS']);
  // The list request comes first because the retry uses it to check whether the server is
  // reachable. Then the changes follow in their old order, and the ID request queued at startup
  // comes last.
  const sent = ['collection_list_app_vxk', 'collection', 'del_collect', 'vornix/profile'];
  expect(server.requests.map(({ path }) => path)).toEqual(sent);
  await (await openApp()).run();
  // The third app finds no unsent changes and requests only the IDs.
  expect(server.requests.map(({ path }) => path)).toEqual([...sent, 'vornix/profile']);
});

// Each row gives the failing paths, the expected IDs and toast, and optionally the status of the
// list request that serves as the reachability check. An answer of 500 still proves that the
// server is reachable, so failures count and bookmark 1 is dropped after three retries. If the
// check fails too, the count returns to 0 and both bookmarks stay.
test.each([
  ['has failed if only this request fails', /^collection$/, '2', 'ERROR'],
  ['has failed if other requests get an error response', /^collection$/, '2', 'ERROR', 500],
  ['waits if the whole member API is unreachable', /^(collection|del_collect)/, '2,1', undefined],
  ['waits if all servers are unreachable', /^/, '2,1', undefined],
])(
  'a change with repeated connection errors %s',
  async (_, failingPath, expected, toastType, status = 200) => {
    // Retry delays run on the fake clock. The three excluded functions stay real, so pending
    // asynchronous work can proceed without advancing it.
    jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
    const { dispatchAndFlush, getIds, toast } = await start();
    server.respond = ({ path, query }) => {
      // Bookmark 2 could be sent, but it waits behind bookmark 1 because changes run in sequence.
      if (failingPath.test(path) && query.articleId !== '2') throw new Error('out of reach');
      return path.startsWith('collection_list')
        ? { ...createProfile('2'), status }
        : createProfile('2');
    };
    await dispatchAndFlush(
      BookmarkActions.addBookmarkArticles([bookmark1]),
      BookmarkActions.addBookmarkArticles([bookmark2]),
    );
    await jest.advanceTimersByTimeAsync(60_000);
    expect([getIds(), toast()]).toEqual([expected, toastType]);
  },
);

test('after a long outage the next change also triggers the retry of waiting changes', async () => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  const { dispatchAndFlush, toast } = await start();
  server.respond = ({ path }) => {
    // The prefix also matches the list request that checks the server, so the errors don't add up
    // during the simulated hour and the change is not given up.
    if (path.startsWith('collection')) throw new Error('out of reach');
    return createProfile('2');
  };
  await dispatchAndFlush(BookmarkActions.addBookmarkArticles([bookmark1]));
  await jest.advanceTimersByTimeAsync(3_600_000);
  expect(toast()).toBeUndefined();
  server.respond = () => createProfile('2');
  server.requests.length = 0;
  await dispatchAndFlush(BookmarkActions.addBookmarkArticles([bookmark2]));
  // The new change ends the wait of the first one, so 100 ms are enough for both. Bookmark 1 still
  // goes first.
  await jest.advanceTimersByTimeAsync(100);
  const added = server.requests.filter(({ path }) => path === 'collection');
  expect(added.map(({ query }) => query.articleId)).toEqual(['1', '2']);
});

test('returning to the Home tab refetches the IDs for members, but not for guests', async () => {
  const { run, getState } = await start();
  const goTo = (currentRouteName: string) =>
    NavigationActions.navigationChanged({ ...getState().navigation, currentRouteName });
  await run(goTo('ArticleDetail'));
  expect(server.requests).toHaveLength(0);
  // The second event finds Home already focused, and the saga waits for the user to leave before
  // it requests again. Two events therefore cause one request.
  await run(goTo(BottomTabRoutes.Home), goTo(BottomTabRoutes.Home));
  expect(server.requests).toHaveLength(1);
  await run(AuthActions.authLogout(), goTo('ArticleDetail'), goTo(BottomTabRoutes.Home));
  expect(server.requests).toHaveLength(1);
});
