import AsyncStorage from '@react-native-async-storage/async-storage';
import { fakeServer } from '@/Backend/fakeServer';
import { NetworkState } from '@/Backend/NetworkStateRedux';
import { startApp } from '@/Store/startApp';
import { search } from './feature';
import { HotTagsActions, searchPlaceholderSelector } from './HotTagsRedux';
import { SearchHistoryActions } from './SearchHistoryRedux';
import { SearchActions, VxguestSearch } from './SearchRedux';

const server = fakeServer();
const answer = (body: object) => {
  server.respond = () => ({ body });
};
const fail = () => {
  server.respond = () => ({ status: 500 });
};
const articles = (...ids: number[]) => ids.map((articleId) => ({ id: 0, data: { articleId } }));

beforeEach(() => AsyncStorage.clear());

/** Starts the app with what earlier runs have stored. */
async function start() {
  const { run, getState } = await startApp(search, { slices: [NetworkState] });
  const found = () => {
    const { results, nextOffset, searching, error } = getState().search.relevance;
    const ids = results.map(({ articleId }) => articleId).join();
    return { ids, nextOffset, searching, error };
  };
  return { run, found, getState, terms: () => getState().searchHistory.searchTerms.join() };
}

const request = (term: string, offset?: string) =>
  SearchActions.request(term, { offset, isOwn: true });

test('pages follow one another, a failed one leaves them, and a new search begins anew', async () => {
  const { run, found, terms } = await start();
  answer({ items: [...articles(1), { id: 5, data: {} }, ...articles(2)], nextOffset: 20 });
  await run(request('台风'));
  const first = { ids: '1,2', nextOffset: '20', searching: false, error: null };
  expect(found()).toEqual(first);
  fail();
  await run(request('台风', '20'));
  expect(found()).toEqual({ ...first, error: 'SERVER_ERROR' });
  answer({ items: articles(3), nextOffset: 0 });
  await run(request('台风', '20'));
  expect(found()).toEqual({ ...first, ids: '1,2,3', nextOffset: null });

  fail();
  await run(request('奥运'));
  expect(found()).toMatchObject({ ids: '', error: 'SERVER_ERROR' });
  expect(terms()).toBe('台风');
  answer({});
  await run(request('奥运'));
  expect(found()).toEqual({ ids: '', nextOffset: null, searching: false, error: null });
  expect(terms()).toBe('奥运,台风');
});

test('posts of the guest columns are searched in the same way', async () => {
  const { run, getState, found } = await start();
  answer({ items: [{ id: 5, data: { id: 5, title: '末班车' } }] });
  server.requests = [];
  await run(VxguestSearch.Actions.request('海', { sort: 'date' }));
  expect(server.requests).toMatchObject([
    { service: 'VXK_API', path: 'vxkSearch', query: { query: '海', sort: 'date', offset: '1' } },
  ]);
  expect(getState().vxguestSearch.date.results).toMatchObject([{ id: '5', title: '末班车' }]);
  expect(found().ids).toBe('');
});

test('the last ten terms that the reader typed or tapped are remembered, also after a restart', async () => {
  answer({});
  const { run, terms } = await start();
  const typed = ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'i ', 'b', 'k', 'x'.repeat(1e5)];
  for (const term of typed) await run(request(term));
  await run(SearchActions.request('from a link'));
  expect(terms()).toBe('k,i ,i,h,g,f,e,d,c,b');
  await run(SearchHistoryActions.searchHistoryClear('i'));
  expect((await start()).terms()).toBe('k,i ,h,g,f,e,d,c,b');
});

test('the entrance shows one of the hot tags, and keeps it when no new ones come', async () => {
  answer({ items: [{ tagName: '台风' }, { tagName: '' }, {}, { tagName: '奥运' }] });
  jest.spyOn(Math, 'random').mockReturnValue(0.99);
  const { run, getState } = await start();
  await run(HotTagsActions.getHotTagsRequest());
  expect(searchPlaceholderSelector(getState())).toBe('奥运');

  answer({ errors: [{ message: 'maintenance' }] });
  await run(HotTagsActions.getHotTagsRequest());
  expect(getState().hotTags).toMatchObject({ tags: ['台风', '奥运'], isHavingError: true });
  expect(searchPlaceholderSelector((await start()).getState())).toBe('奥运');
});
