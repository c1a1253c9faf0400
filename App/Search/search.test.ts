/*
 * Tests the search state without any screens: actions run against a started store, and a fake
 * server supplies the answers. `respondWith` and `fail` set the answer for the requests that
 * follow, so they must be called before `run`. `start` can be called several times in one test to
 * imitate a restart, because storage is cleared between tests but not between launches.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { createFakeServer } from '@/Backend/createFakeServer';
import { NetworkState } from '@/Backend/NetworkStateRedux';
import { startApp } from '@/Store/startApp';
import { search } from './feature';
import { HotTagsActions, searchPlaceholderSelector } from './HotTagsRedux';
import { SearchHistoryActions } from './SearchHistoryRedux';
import { SearchActions, VxguestSearch } from './SearchRedux';

const server = createFakeServer();
const respondWith = (body: object) => {
  server.respond = () => ({ body });
};
const fail = () => {
  server.respond = () => ({ status: 500 });
};
/**
 * Builds items with nothing but an ID, which is enough for the article parser to accept them.
 */
const articles = (...ids: number[]) => ids.map((articleId) => ({ id: 0, data: { articleId } }));

beforeEach(() => AsyncStorage.clear());

/** Launches the app with the state that earlier launches have stored. */
async function start() {
  const { run, getState } = await startApp(search, { slices: [NetworkState] });
  const getResults = () => {
    const { results, nextOffset, searching, error } = getState().search.relevance;
    const ids = results.map(({ articleId }) => articleId).join();
    return { ids, nextOffset, searching, error };
  };
  return { run, getResults, getState, getTerms: () => getState().searchHistory.searchTerms.join() };
}

/**
 * Marks the search as the user's own, so a successful one also enters the history.
 */
const request = (term: string, offset?: string) =>
  SearchActions.request(term, { offset, isFromUser: true });

test('adds pages, keeps them when the next one fails, and starts a new search without results', async () => {
  const { run, getResults, getTerms } = await start();
  // The item without an `articleId` is dropped and doesn't spoil the page, so the IDs are `1,2`.
  // The offset 20 is stored as text.
  respondWith({ items: [...articles(1), { id: 5, data: {} }, ...articles(2)], nextOffset: 20 });
  await run(request('台风'));
  const first = { ids: '1,2', nextOffset: '20', searching: false, error: null };
  expect(getResults()).toEqual(first);
  fail();
  await run(request('台风', '20'));
  expect(getResults()).toEqual({ ...first, error: 'SERVER_ERROR' });
  // An offset of 0 means that there are no more pages, and is stored as null.
  respondWith({ items: articles(3), nextOffset: 0 });
  await run(request('台风', '20'));
  expect(getResults()).toEqual({ ...first, ids: '1,2,3', nextOffset: null });

  fail();
  // A new term discards the results `1,2,3` at once, so they don't remain when its request fails.
  await run(request('奥运'));
  expect(getResults()).toMatchObject({ ids: '', error: 'SERVER_ERROR' });
  expect(getTerms()).toBe('台风');
  respondWith({});
  await run(request('奥运'));
  expect(getResults()).toEqual({ ids: '', nextOffset: null, searching: false, error: null });
  expect(getTerms()).toBe('奥运,台风');
});

test('searches posts of the guest columns in the same way', async () => {
  const { run, getState, getResults } = await start();
  respondWith({ items: [{ id: 5, data: { id: 5, title: '末班车' } }] });
  server.requests = [];
  await run(VxguestSearch.Actions.request('海', { sort: 'date' }));
  expect(server.requests).toMatchObject([
    { service: 'VXK_API', path: 'vxkSearch', query: { query: '海', sort: 'date', offset: '1' } },
  ]);
  expect(getState().vxguestSearch.date.results).toMatchObject([{ id: '5', title: '末班车' }]);
  // The two slices are separate: results for guest columns don't appear among the articles.
  expect(getResults().ids).toBe('');
});

test('saves the last ten terms that the user typed or tapped, also after a restart', async () => {
  respondWith({});
  const { run, getTerms } = await start();
  // `i` and `i ` count as different terms. The second `b` keeps its old place, so `k` is the
  // eleventh term and pushes out `a`. The very long term isn't saved.
  const typed = ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'i ', 'b', 'k', 'x'.repeat(1e5)];
  for (const term of typed) await run(request(term));
  // Leaves out `isFromUser`, as a link does, so the term must not show up in the history.
  await run(SearchActions.request('from a link'));
  expect(getTerms()).toBe('k,i ,i,h,g,f,e,d,c,b');
  // Removes the exact term only: `i ` stays.
  await run(SearchHistoryActions.searchHistoryClear('i'));
  expect((await start()).getTerms()).toBe('k,i ,h,g,f,e,d,c,b');
});

test('the search entrance shows a hot tag, and keeps it if new ones fail to load', async () => {
  // The empty and the missing name are dropped, which leaves two tags. With a random value of
  // 0.99, the choice falls on the second.
  respondWith({ items: [{ tagName: '台风' }, { tagName: '' }, {}, { tagName: '奥运' }] });
  jest.spyOn(Math, 'random').mockReturnValue(0.99);
  const { run, getState } = await start();
  await run(HotTagsActions.getHotTagsRequest());
  expect(searchPlaceholderSelector(getState())).toBe('奥运');

  // This answer has a successful status, but its `errors` make it count as a failure. The stored
  // tags must survive it.
  respondWith({ errors: [{ message: 'maintenance' }] });
  await run(HotTagsActions.getHotTagsRequest());
  expect(getState().hotTags).toMatchObject({ tags: ['台风', '奥运'], isHavingError: true });
  expect(searchPlaceholderSelector((await start()).getState())).toBe('奥运');
});
