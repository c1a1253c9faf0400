/*
 * Starts the app with the video features against a fake server, runs request actions and checks
 * the state that they leave in the store. The tests set `server.respond` before a request and may
 * replace it between requests to simulate another page or a failure. They cover how the pages of a
 * programme add up, what is used if the programmes can't be loaded, how the numbered lists load,
 * and what an empty category response does.
 */
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { createListRequestAction, getListFromState } from '@/Lists';
import { lists } from '@/Lists/feature';
import { player } from '@/Player/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { video } from '../feature';
import { CategorizedVideoListActions } from './CategorizedVideoListRedux';
import { OttVideoListActions } from './OttVideoListRedux';

const server = createFakeServer();

/**
 * The server object is shared by the tests, so its recorded requests are cleared first. Otherwise
 * the list test could read a request of an earlier case as its first one.
 */
function start() {
  server.requests = [];
  return startApp(lists, video, pickSlices(backend, components, player));
}

/**
 * The videos share one `video_id`, so the article ID tells them apart. Article 1 gets the list
 * item ID `1-a-`.
 */
const createVideos = (...ids: number[]) => ids.map((article_id) => ({ article_id, video_id: 'a' }));

test('hot videos are appended until a refresh, and the other sections show the latest page', async () => {
  const { run, getState } = await start();
  const { getOttVideoListRequest } = OttVideoListActions;
  const shown = () => {
    const programme = getState().ott.videoList.ottVideoList.get('weekend');
    const ids = programme?.sectionHot.map(({ article_id }) => article_id).join();
    return [ids, programme?.sectionHotHeader, programme?.currentPage, programme?.serverError];
  };
  // Page 2 has no header and page 3 has no videos. The header must therefore stay 'a' until page 3
  // changes it to 'b', while `currentPage` stays 2.
  const pages: Record<string, object> = {
    1: { sectionHot: createVideos(1, 2), sectionHotHeader: 'a' },
    2: { sectionHot: createVideos(3) },
    3: { sectionHot: [], sectionHotHeader: 'b' },
  };
  server.respond = ({ query }) => ({ body: pages[query.page ?? ''] });
  for (const page of [1, 2, 3]) await run(getOttVideoListRequest('weekend', page, false));
  expect(shown()).toEqual(['1,2,3', 'b', 2, false]);
  // A server error must keep the videos, the header and the page number, and change only the last
  // value.
  server.respond = () => ({ status: 503 });
  await run(getOttVideoListRequest('weekend', 1, false));
  expect(shown()).toEqual(['1,2,3', 'b', 2, true]);
  server.respond = () => ({ body: pages[1] });
  // The refresh must drop video 3 and header 'b', and clear the server error.
  await run(getOttVideoListRequest('weekend', 1, true));
  expect(shown()).toEqual(['1,2', 'a', 1, false]);
});

test('if the request fails, the built-in programmes are used', async () => {
  const { run, getState } = await start();
  server.respond = () => ({ status: 500 });
  await run(OttVideoListActions.getOttCategoriesRequest());
  const codes = getState().ott.videoList.categories.map(({ code }) => code);
  expect(codes).toEqual(['home', 'entertainment', 'plumets']);
});

// The last column names the query parameters that are expected besides the common ones, in their
// order. The news programme sends just the page number, while the other programme also sends its
// ID and a page size.
test.each([
  ['ottVideo', 'plumets', 'categories/plumets', ['page']],
  ['ottVideo', 'weekend', 'categories/weekend', ['categoryId', 'page', 'pageSize']],
  ['video', undefined, 'videos/video_list.json', ['page']],
])('a list of type %s for %s loads numbered pages', async (listType, categoryId, path, own) => {
  const { run, getState } = await start();
  const params = { listType, categoryId };
  // The server returns the requested page number as the article ID, so the IDs in the list show
  // which pages were loaded.
  server.respond = ({ query }) => ({
    body: {
      response: createVideos(Number(query.page)),
      meta: { current_page: query.page, total_page: 2 },
    },
  });
  // The first request has no offset and must load page 1. The second one takes its offset from the
  // state that page 1 has left.
  await run(createListRequestAction(params, null));
  await run(createListRequestAction(params, getListFromState(getState(), params).nextOffset));
  const { listItemInfos, isEndOfList } = getListFromState(getState(), params);
  expect(listItemInfos.map(({ id }) => id)).toEqual(['1-a-', '2-a-']);
  expect(isEndOfList).toBe(true);
  // The videos of a page must also reach the video store, not just the list.
  expect(getState().video.get('2-a-')).toMatchObject({ articleId: '2' });
  const [request] = server.requests;
  expect(request?.path).toBe(path);
  const common = ['platform', 'appv', 'os'];
  expect(Object.keys(request?.query ?? {}).filter((name) => !common.includes(name))).toEqual(own);
});

test('an empty response keeps the video categories', async () => {
  const { run, getState } = await start();
  const names = () => getState().categorizedVideoList.categoryList.map(({ id }) => id);
  const request = CategorizedVideoListActions.getVideoCategoryListRequest();
  server.respond = () => ({ body: { items: [] } });
  await run(request);
  expect(names()).toEqual(['1']);
  // The server may send numbers as IDs. The parser must turn 5 into '5'.
  server.respond = () => ({ body: { items: [5, 12].map((id) => ({ id, publishName: '要闻' })) } });
  await run(request);
  expect(names()).toEqual(['5', '12']);
});
