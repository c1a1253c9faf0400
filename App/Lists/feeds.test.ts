/*
 * Tests how lists load, page, fail and persist, from the request action through the sagas to the
 * state, with only the server faked. Each test calls `start` for a new app, sets `server.respond`
 * to decide the replies, and loads pages with `load`. It then compares the IDs in the state, the
 * list's flags and often the requests that the server received. All tests share one server and one
 * storage, so the request log and the stored lists have to be reset between them.
 */
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import {
  CommonListActions,
  createListRequestAction,
  getArticlesFromState,
  getListFromState,
  type ListParams,
} from '@/Lists';
import { lists } from '@/Lists/feature';
import { ListType } from '@/News';
import { createSampleEntries } from '@/News/sampleEntries';
import { storage } from '@/Platform/Storage/storage';
import { pickSlices, startApp } from '@/Store/startApp';
import { createListPage, listKinds } from './listKinds';

const server = createFakeServer();
const channel = (categoryId: string): ListParams => ({
  listType: ListType.CATEGORY_ARTICLE,
  categoryId,
});
const [china, world, sports] = [channel('35'), channel('36'), channel('37')];
const recommended: ListParams = { listType: ListType.RECOMMEND };
const popular: ListParams = { listType: ListType.HOT_ARTICLE };

/**
 * Takes unknown values so that a test can also pass invalid IDs. Numbers become strings in the
 * state: `news(1)` is listed as '1'.
 */
const news = (...ids: unknown[]) => ids.map((articleId) => ({ type: 1, data: { articleId } }));
/**
 * Without `nextOffset` the reply describes the last page.
 */
const page = (items: unknown[], nextOffset?: number) => ({ body: { items, nextOffset } });

/**
 * A second call within a test acts as a restart of the app: the state is new, but the storage
 * keeps what the first app saved.
 */
async function start() {
  server.requests = [];
  const app = await startApp(lists, pickSlices(backend));
  const list = (params: ListParams) => getListFromState(app.getState(), params);
  return {
    ...app,
    list,
    ids: (params: ListParams) => list(params).listItemInfos.map(({ id }) => id),
    // A null offset is a refresh, any other offset asks for a further page.
    load: (params: ListParams, offset: string | null = null) =>
      app.run(createListRequestAction(params, offset)),
  };
}

// Without this, a test would start with the lists that the previous one persisted.
beforeEach(() => storage.remove('slice:commonList'));

test('next pages are appended, a refresh replaces all entries', async () => {
  const { load, ids, list } = await start();
  server.respond = ({ query }) => (query.offset ? page(news(3)) : page(news(1, 2), 8));
  await load(china);
  expect(list(china)).toMatchObject({ fetching: false, nextOffset: '8', isEndOfList: false });
  await load(china, '8');
  expect(ids(china)).toEqual(['1', '2', '3']);
  expect(list(china).isEndOfList).toBe(true);
  await load(china);
  expect(ids(china)).toEqual(['1', '2']);
  expect(list(china).isEndOfList).toBe(false);
  expect(server.requests.map(({ path, query }) => [path, query.offset])).toEqual([
    ['feed/zone/35', undefined],
    ['feed/zone/35', '8'],
    ['feed/zone/35', undefined],
  ]);
});

test('a failed page keeps the entries and can be requested again', async () => {
  const { load, ids, list } = await start();
  server.respond = () => page(news(1), 8);
  await load(china);
  server.respond = () => ({ status: 500 });
  await load(china, '8');
  expect(list(china)).toMatchObject({ fetching: false, error: 'SERVER_ERROR', nextOffset: '8' });
  server.respond = () => page(news(2));
  await load(china, '8');
  expect(ids(china)).toEqual(['1', '2']);
  expect(list(china).error).toBeNull();
});

// With 3 empty pages, the offsets 0, 1 and 2 return nothing and offset 3 returns the article,
// after four requests. With 9, the same four requests are all empty, and the list ends although
// the server offered a further offset.
test.each([
  ['up to three empty pages are skipped', 3, ['1'], ['first', '1', '2', '3']],
  ['the list ends after more than three empty pages', 9, [], ['first', '1', '2', '3']],
])('%s', async (_, empty, expected, requestedOffsets) => {
  const { load, ids, list } = await start();
  server.respond = ({ query }) => {
    const at = Number(query.offset ?? 0);
    return at < empty ? page([], at + 1) : page(news(1), 50);
  };
  await load(china);
  expect(ids(china)).toEqual(expected);
  expect(list(china)).toMatchObject({ fetching: false, isEndOfList: expected.length === 0 });
  expect(server.requests.map(({ query }) => query.offset ?? 'first')).toEqual(requestedOffsets);
});

test.each([
  [
    'two new articles shift the pages, also with an issue between them',
    2,
    [{ type: 2, data: { issueId: 'new' } }],
  ],
  ['many new articles shift several pages', 11, []],
])('a list has no duplicates and no gaps when %s', async (_, newer, between) => {
  // The server's stories are numbered from `first`, and an offset counts stories from the top.
  // Lowering `first` puts newer stories on top and so moves the older ones to higher offsets.
  const { load, ids, list } = await start();
  let first = 1;
  const serve = (issue: object[]) => {
    server.respond = ({ query }) => {
      const at = Number(query.offset ?? 0);
      return page([...news(first + at), ...issue, ...news(first + at + 1)], at + 2);
    };
  };
  const stories = () => ids(china).filter((id) => id !== 'new');
  serve([]);
  await load(china);
  while (stories().length < 12) await load(china, list(china).nextOffset);
  // Twelve stories are loaded, so the next offset is 12. With 2 newer ones, `first` is -1 and
  // offset 12 returns 11 and 12, which are already listed; 13 follows at offset 14. With 11 newer
  // ones, `first` is -10, and five pages with known stories pass before offset 22 returns 12 and
  // 13.
  first -= newer;
  serve(between);
  while (stories().length < 15) await load(china, list(china).nextOffset);
  expect(stories().slice(0, 15)).toEqual(Array.from({ length: 15 }, (_, at) => String(at + 1)));
});

// Each reply has the same two articles and points to offset 2 again. Skipping pages without new
// entries must therefore have a limit.
test('a server that repeats a page is not requested forever', async () => {
  const { load } = await start();
  server.respond = () => page(news(1, 2), 2);
  await load(china);
  await load(china, '2');
  expect(server.requests.length).toBeLessThan(5);
});

// This is accepted only for a further page, where the missing items mean that nothing follows. A
// refresh without items is an error, as the next test shows.
test('the last page may lack `items`', async () => {
  const { load, ids, list } = await start();
  server.respond = () => page(news(1), 8);
  await load(china);
  server.respond = () => ({ body: { nextOffset: null } });
  await load(china, '8');
  expect(ids(china)).toEqual(['1']);
  expect(list(china)).toMatchObject({ error: null, isEndOfList: true });
});

// A refresh replaces all entries, so accepting one of these replies would empty a list that the
// user can still read.
test.each([
  ['errors instead of items', { errors: [{ message: 'maintenance' }] }],
  ['an empty response', {}],
  ['an offset but no items', { nextOffset: 60 }],
  ['invalid items', { items: null, nextOffset: null }],
])('a refresh that returns %s keeps the entries', async (_, body) => {
  const { load, ids, list } = await start();
  server.respond = () => page(news(1, 2));
  await load(recommended);
  server.respond = () => ({ body });
  await load(recommended);
  expect(ids(recommended)).toEqual(['1', '2']);
  expect(list(recommended)).toMatchObject({ fetching: false, error: 'INVALID_RESPONSE' });
});

test('channels load in parallel; the response for a list that was cleared meanwhile is ignored', async () => {
  const { run, dispatchAndFlush, ids } = await start();
  // Holds back every reply until `release` is called, so that all three requests are open at the
  // same time.
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  server.respond = async ({ path }) => {
    await released;
    // The last two characters of the path are the channel's ID, so each list shows whose response
    // it received.
    return page(news(path.slice(-2)));
  };
  for (const params of [world, china, sports])
    await dispatchAndFlush(createListRequestAction(params, null));
  await dispatchAndFlush(CommonListActions.clearList(china));
  release();
  await run();
  expect([world, china, sports].map(ids)).toEqual([['36'], [], ['37']]);
});

test('invalid entries are skipped; the article page receives only the articles', async () => {
  const { load, ids, getState } = await start();
  const issue = { type: 2, data: { issueId: 7, mainImage: 'damaged' } };
  const video = { type: 3, data: { articleId: 9, videoId: 'a', playerId: 'p', type: 'youtube' } };
  // The last three are articles without a usable ID: undefined, an empty string and 0.
  const invalid = [null, {}, { type: 4, data: { articleId: 5 } }, ...news(undefined, '', 0)];
  server.respond = () => page([...invalid, ...news(1), issue, video, ...news(2)]);
  await load(recommended);
  // The issue stays in spite of its damaged image. The video's ID joins the article, video and
  // player IDs to '9-a-p'.
  expect(ids(recommended)).toEqual(['1', '7', '9-a-p', '2']);
  const articles = getArticlesFromState(getState(), recommended);
  expect(articles.map(({ articleId }) => articleId)).toEqual(['1', '2']);
  // The selector has to return the same array while the list is unchanged, otherwise components
  // that use it would render again without need.
  expect(getArticlesFromState(getState(), recommended)).toBe(articles);
});

test('signing out deletes the personal lists and keeps the others', async () => {
  // This kind has no fetcher, so the test puts entries into the lists by dispatching the success
  // action itself.
  listKinds.add('personal', { isPersonal: true });
  const { dispatch, ids } = await start();
  const personal: ListParams = { listType: 'personal' };
  const fill = (params: ListParams) =>
    dispatch(CommonListActions.categoryListSuccess(params, createSampleEntries(1), null, null));
  // Either action has to be enough on its own, so both lists are filled again before each one.
  for (const type of ['AUTH_LOGOUT', 'LOGOUT_SUCCESS']) {
    fill(personal);
    fill(china);
    dispatch({ type });
    expect([ids(personal), ids(china)]).toEqual([[], ['1']]);
  }
});

test('persisted lists are restored at the next start and shown until a new page loads', async () => {
  const first = await start();
  server.respond = ({ path }) => page(news(path), 30);
  for (const params of [recommended, popular, china]) await first.load(params);

  const { load, ids, list } = await start();
  // The channel was loaded as well but is empty after the restart: unlike the other two lists, it
  // is not restored.
  expect([ids(recommended), ids(popular), ids(china)]).toEqual([['feed/home'], ['feed/hot'], []]);
  // The offset was 30 before the restart. It is not restored, so paging can continue only after a
  // refresh.
  expect(list(recommended)).toMatchObject({ source: 'CACHE', nextOffset: null, fetching: false });
  server.respond = () => page(news('new'));
  await load(recommended);
  expect(ids(recommended)).toEqual(['new']);
  expect(list(recommended).source).toBe('API');
});

test('a corrupt stored entry is skipped, the others are restored', async () => {
  const first = await start();
  server.respond = () => page(news('a', 'b'), 30);
  await first.load(recommended);
  const stored = (await storage.get('slice:commonList')) ?? '';
  // Renaming the key takes the ID from article 'a' but leaves the JSON readable, so only this
  // entry is invalid.
  await storage.set('slice:commonList', stored.replace('"articleId":"a"', '"articleIe":"a"'));
  expect((await start()).ids(recommended)).toEqual(['b']);
});

// The arguments are the current page and the total. A total of 0 has no next page either.
test('numbered pages have no next offset on or after the last page', async () => {
  const next = (current: number, total: number) => createListPage([], current, total).nextOffset;
  expect([next(1, 3), next(2, 3), next(3, 3), next(1, 0)]).toEqual(['2', '3', null, null]);
});
