import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import {
  CommonListActions,
  getArticlesFromState,
  getItemsAction,
  getListFromState,
  type ListParams,
} from '@/Lists';
import { lists } from '@/Lists/feature';
import { ListType } from '@/News';
import { sampleEntries } from '@/News/sampleEntries';
import { storage } from '@/Platform/Storage/storage';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { listKinds, toNumberedPage } from './listKinds';

const server = fakeServer();
const channel = (categoryId: string): ListParams => ({
  listType: ListType.CATEGORY_ARTICLE,
  categoryId,
});
const [china, world, sports] = [channel('35'), channel('36'), channel('37')];
const recommended: ListParams = { listType: ListType.RECOMMEND };
const popular: ListParams = { listType: ListType.HOT_ARTICLE };

const news = (...ids: unknown[]) => ids.map((articleId) => ({ type: 1, data: { articleId } }));
const page = (items: unknown[], nextOffset?: number) => ({ body: { items, nextOffset } });

async function start() {
  server.requests = [];
  const app = await startApp(lists, withSlicesOnly(backend));
  const list = (params: ListParams) => getListFromState(app.getState(), params);
  return {
    ...app,
    list,
    ids: (params: ListParams) => list(params).listItemInfos.map(({ id }) => id),
    ask: (params: ListParams, offset: string | null = null) =>
      app.run(getItemsAction(params, offset)),
  };
}

beforeEach(() => storage.remove('slice:commonList'));

test('a channel grows page by page, and a refresh starts it anew', async () => {
  const { ask, ids, list } = await start();
  server.respond = ({ query }) => (query.offset ? page(news(3)) : page(news(1, 2), 8));
  await ask(china);
  expect(list(china)).toMatchObject({ fetching: false, nextOffset: '8', isEndOfList: false });
  await ask(china, '8');
  expect(ids(china)).toEqual(['1', '2', '3']);
  expect(list(china).isEndOfList).toBe(true);
  await ask(china);
  expect(ids(china)).toEqual(['1', '2']);
  expect(list(china).isEndOfList).toBe(false);
  expect(server.requests.map(({ path, query }) => [path, query.offset])).toEqual([
    ['feed/zone/35', undefined],
    ['feed/zone/35', '8'],
    ['feed/zone/35', undefined],
  ]);
});

test('a page that fails leaves what is there, and can be asked for again', async () => {
  const { ask, ids, list } = await start();
  server.respond = () => page(news(1), 8);
  await ask(china);
  server.respond = () => ({ status: 500 });
  await ask(china, '8');
  expect(list(china)).toMatchObject({ fetching: false, error: 'SERVER_ERROR', nextOffset: '8' });
  server.respond = () => page(news(2));
  await ask(china, '8');
  expect(ids(china)).toEqual(['1', '2']);
  expect(list(china).error).toBeNull();
});

test.each([
  ['up to three pages without entries are passed over', 3, ['1'], ['first', '1', '2', '3']],
  ['where more of them follow, the list ends', 9, [], ['first', '1', '2', '3']],
])('%s', async (_, empty, expected, asked) => {
  const { ask, ids, list } = await start();
  server.respond = ({ query }) => {
    const at = Number(query.offset ?? 0);
    return at < empty ? page([], at + 1) : page(news(1), 50);
  };
  await ask(china);
  expect(ids(china)).toEqual(expected);
  expect(list(china)).toMatchObject({ fetching: false, isEndOfList: expected.length === 0 });
  expect(server.requests.map(({ query }) => query.offset ?? 'first')).toEqual(asked);
});

test.each([
  ['two newer stories push on, also behind an issue,', 2, [{ type: 2, data: { issueId: 'new' } }]],
  ['many push on, page after page,', 11, []],
])('what %s stands once in the list, and what follows is there', async (_, newer, between) => {
  const { ask, ids, list } = await start();
  let first = 1;
  const serve = (issue: object[]) => {
    server.respond = ({ query }) => {
      const at = Number(query.offset ?? 0);
      return page([...news(first + at), ...issue, ...news(first + at + 1)], at + 2);
    };
  };
  const stories = () => ids(china).filter((id) => id !== 'new');
  serve([]);
  await ask(china);
  while (stories().length < 12) await ask(china, list(china).nextOffset);
  first -= newer;
  serve(between);
  while (stories().length < 15) await ask(china, list(china).nextOffset);
  expect(stories().slice(0, 15)).toEqual(Array.from({ length: 15 }, (_, at) => String(at + 1)));
});

test('a server that repeats itself is not asked for ever', async () => {
  const { ask } = await start();
  server.respond = () => page(news(1, 2), 2);
  await ask(china);
  await ask(china, '2');
  expect(server.requests.length).toBeLessThan(5);
});

test('a last page without news may lack their list', async () => {
  const { ask, ids, list } = await start();
  server.respond = () => page(news(1), 8);
  await ask(china);
  server.respond = () => ({ body: { nextOffset: null } });
  await ask(china, '8');
  expect(ids(china)).toEqual(['1']);
  expect(list(china)).toMatchObject({ error: null, isEndOfList: true });
});

test.each([
  ['errors in place of news', { errors: [{ message: 'maintenance' }] }],
  ['nothing at all', {}],
  ['no list before the next page', { nextOffset: 60 }],
  ['a broken list', { items: null, nextOffset: null }],
])('a refresh that brings %s leaves the news', async (_, body) => {
  const { ask, ids, list } = await start();
  server.respond = () => page(news(1, 2));
  await ask(recommended);
  server.respond = () => ({ body });
  await ask(recommended);
  expect(ids(recommended)).toEqual(['1', '2']);
  expect(list(recommended)).toMatchObject({ fetching: false, error: 'INVALID_RESPONSE' });
});

test('channels load side by side; the answer for one that was cleared meanwhile is dropped', async () => {
  const { run, begin, ids } = await start();
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  server.respond = async ({ path }) => {
    await released;
    return page(news(path.slice(-2)));
  };
  for (const params of [world, china, sports]) await begin(getItemsAction(params, null));
  await begin(CommonListActions.clearList(china));
  release();
  await run();
  expect([world, china, sports].map(ids)).toEqual([['36'], [], ['37']]);
});

test('what cannot be read is left out; the article page turns through the articles alone', async () => {
  const { ask, ids, getState } = await start();
  const issue = { type: 2, data: { issueId: 7, mainImage: 'damaged' } };
  const film = { type: 3, data: { articleId: 9, videoId: 'a', playerId: 'p', type: 'youtube' } };
  const unreadable = [null, {}, { type: 4, data: { articleId: 5 } }, ...news(undefined, '', 0)];
  server.respond = () => page([...unreadable, ...news(1), issue, film, ...news(2)]);
  await ask(recommended);
  expect(ids(recommended)).toEqual(['1', '7', '9-a-p', '2']);
  const articles = getArticlesFromState(getState(), recommended);
  expect(articles.map(({ articleId }) => articleId)).toEqual(['1', '2']);
  expect(getArticlesFromState(getState(), recommended)).toBe(articles);
});

test("the reader's own lists go with him, the news stay", async () => {
  listKinds.add('kept', { isPersonal: true });
  const { dispatch, ids } = await start();
  const kept: ListParams = { listType: 'kept' };
  const fill = (params: ListParams) =>
    dispatch(CommonListActions.categoryListSuccess(params, sampleEntries(1), null, null));
  for (const type of ['AUTH_LOGOUT', 'LOGOUT_SUCCESS']) {
    fill(kept);
    fill(china);
    dispatch({ type });
    expect([ids(kept), ids(china)]).toEqual([[], ['1']]);
  }
});

test('the lists that greet the reader are there at the next start, until new ones come', async () => {
  const first = await start();
  server.respond = ({ path }) => page(news(path), 30);
  for (const params of [recommended, popular, china]) await first.ask(params);

  const { ask, ids, list } = await start();
  expect([ids(recommended), ids(popular), ids(china)]).toEqual([['feed/home'], ['feed/hot'], []]);
  expect(list(recommended)).toMatchObject({ source: 'CACHE', nextOffset: null, fetching: false });
  server.respond = () => page(news('new'));
  await ask(recommended);
  expect(ids(recommended)).toEqual(['new']);
  expect(list(recommended).source).toBe('API');
});

test('one changed letter in what was stored costs that entry alone', async () => {
  const first = await start();
  server.respond = () => page(news('a', 'b'), 30);
  await first.ask(recommended);
  const stored = (await storage.get('slice:commonList')) ?? '';
  await storage.set('slice:commonList', stored.replace('"articleId":"a"', '"articleIe":"a"'));
  expect((await start()).ids(recommended)).toEqual(['b']);
});

test('lists with numbered pages end with the last page or beyond it', async () => {
  const next = (current: number, total: number) => toNumberedPage([], current, total).nextOffset;
  expect([next(1, 3), next(2, 3), next(3, 3), next(1, 0)]).toEqual(['2', '3', null, null]);
});
