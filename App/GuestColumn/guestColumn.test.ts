import { AuthActions } from '@/Account';
import { account } from '@/Account/feature';
import { Tracker } from '@/Analytics/Tracker';
import { article } from '@/Article/feature';
import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { NOT_FOUND } from '@/Backend/http';
import { getItemsAction, getListFromState } from '@/Lists';
import { lists } from '@/Lists/feature';
import { navigation } from '@/Navigation/feature';
import { ListType } from '@/News';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { guestColumn } from './feature';
import { VxGuestActions } from './VxGuestRedux';
import { createVxGuestTracking } from './VxGuestTracking';

const { vxguestRequest } = VxGuestActions;
const server = fakeServer();

const post = { id: 7, title: '灯塔', catName: '海岸', url: 'https://news.example/post-7.html' };
const answerWith = (...list: object[]) => ({ body: { result: { list } } });

async function start() {
  server.requests.length = 0;
  const others = withSlicesOnly(account, backend, navigation, article);
  const app = await startApp(guestColumn, lists, others);
  const { getState } = app;
  const people = (listType: string) => ({
    ask: (offset: string | null) => app.run(getItemsAction({ listType }, offset)),
    held: () => {
      const { listItemInfos, ...list } = getListFromState(getState(), { listType }).toObject();
      return { ...list, ids: listItemInfos.map(({ id }) => id).join() };
    },
  });
  return { ...app, people, stored: (id: string) => getState().vxGuest.get(id) };
}

/** What the server answers when the test lets it. */
function held() {
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  return { released, release };
}

test.each([
  ['under another id', answerWith({ ...post, id: 8, blocks: [] }), { detail: { hasDetail: true } }],
  ['without an id', answerWith({ title: '灯塔', blocks: [] }), { detail: { articleId: '7' } }],
  ['without a text', answerWith(post), { detail: { hasDetail: false, mainCategory: '海岸' } }],
  ['that the service does not know', answerWith(), { error: NOT_FOUND }],
  ['that it refuses to tell of', { body: { code: 200 } }, { error: 'INVALID_RESPONSE' }],
])('a post %s', async (_, answer, expected) => {
  const { run, stored } = await start();
  server.respond = () => answer;
  await run(vxguestRequest('7'));
  expect(stored('7')).toMatchObject({ ...expected, fetching: false });
});

test('a block has a picture, a plain text or both, and one without either is empty', async () => {
  const { run, stored } = await start();
  const images = { mediaId: 3, cdnUrl: 'https://cdn.example/3.webp', caption: '晨雾' };
  const blocks = [
    { blockType: 'text', htmlTokens: '<b>潮水' },
    { blockType: 'imgtxt', images, htmlTokens: '' },
    { images: [], htmlTokens: null },
  ];
  server.respond = () => answerWith({ ...post, blocks });
  await run(vxguestRequest('7'));
  const image = { media_id: '3', caption: '晨雾' };
  const content = [
    { image: null, htmlTokens: [[{ type: 'text', content: '<b>潮水' }]] },
    { image, htmlTokens: [] },
    { image: null, htmlTokens: [] },
  ];
  expect(stored('7')?.detail?.blocks).toMatchObject(
    content.map((one) => ({ block: { content: one } })),
  );
});

test('a post that is opened over another one lets that one come; a refresh that fails changes nothing', async () => {
  const { run, begin, stored } = await start();
  const { released, release } = held();
  server.respond = async ({ query }) => {
    if (query.articleId === '7') await released;
    return answerWith({ ...post, blocks: [] });
  };
  await begin(vxguestRequest('7'), vxguestRequest('8'));
  expect([stored('7')?.fetching, stored('8')?.fetching]).toEqual([true, false]);
  release();
  await run();
  server.respond = () => ({ status: 500 });
  await run(vxguestRequest('7'));
  expect(stored('7')).toMatchObject({ fetching: false, detail: { title: '灯塔' } });
});

test('the followed come page by page, until a page names no next one', async () => {
  const { run, people, getState } = await start();
  const { ask, held } = people(ListType.VX_FOLLOW);
  await run(AuthActions.updateAuthToken({ authorization: 'token' }));
  server.respond = ({ query }) => ({
    body: {
      result: query.page
        ? { items: [{ id: 33 }] }
        : { items: [{ id: 31, messageNum: 0 }, { id: 32 }], nextOffset: 2, count: '3' },
    },
  });
  await ask(null);
  expect(held()).toMatchObject({ ids: '31,32', nextOffset: '2', isEndOfList: false });
  expect(getState().auth.followCount).toBe(3);
  await ask('2');
  expect(held()).toMatchObject({ ids: '31,32,33', isEndOfList: true });
  expect(server.requests.map(({ query }) => query.page)).toEqual([undefined, '2']);
  expect(server.requests[0]?.headers.authorization).toBe('Bearer token');
});

test('posts come in numbered pages of twenty', async () => {
  const { people } = await start();
  const { ask, held } = people(ListType.VX_GUEST);
  server.respond = ({ query: { current } }) => ({
    body: { result: { list: [{ id: `${current}1` }], pagination: { current, total: 25 } } },
  });
  await ask(null);
  expect(held()).toMatchObject({ ids: '11', nextOffset: '2' });
  await ask('2');
  expect(held()).toMatchObject({ ids: '11,21', isEndOfList: true });
  expect(server.requests[1]?.query).toMatchObject({ current: '2', pageSize: '20' });
});

test('a sign-out takes the lists of people away, also what is still on its way', async () => {
  const { run, begin, people, getState } = await start();
  const { ask, held: list } = people(ListType.VX_FAN);
  await run(AuthActions.updateAuthToken({ authorization: 'token' }));
  server.respond = () => ({ body: { result: { items: [{ id: 31 }], count: 1 } } });
  await ask(null);
  expect(list().ids).toBe('31');
  const { released, release } = held();
  const answer = server.respond;
  server.respond = async (request) => {
    await released;
    return answer(request);
  };
  await begin(getItemsAction({ listType: ListType.VX_FAN }, null));
  await begin(AuthActions.authLogout());
  release();
  await run(vxguestRequest('7'));
  expect([list().ids, getState().auth.fanCount]).toEqual(['', null]);
  expect(server.requests.at(-1)?.headers).not.toHaveProperty('authorization');
});

test('reports tell of the post, its blogger and its column in one order', async () => {
  const { run, stored, getState } = await start();
  const details = { userId: 31, userName: '老葛', tag: '观星,极寒', blocks: [] };
  server.respond = () => answerWith({ ...post, ...details });
  await run(vxguestRequest('7'));
  jest.spyOn(Date, 'now').mockReturnValue(5);
  const events = jest.spyOn(Tracker, 'trackEvent').mockImplementation(() => {});
  const views = jest.spyOn(Tracker, 'trackScreenView').mockImplementation(() => {});
  const detail = stored('7')?.detail;
  if (!detail) throw new Error('the post has not come');
  const reports = createVxGuestTracking('route', getState);
  reports.view(detail);
  reports.view({ ...detail });
  reports.reachShortCut(detail);
  reports.back(detail);
  reports.reachShortCut(detail);
  reports.report('bookmark', { articleId: '7' }, {});
  expect(views.mock.calls).toEqual([['海岸/7/灯塔']]);
  const told = events.mock.calls.filter(([, action]) => action !== 'GTM_EVENT');
  expect(told.map(([category, action, payload]) => [category, action, payload?.ga])).toEqual([
    ['Mirvak', 'ViewMirvak', '/5/7/灯塔/31/老葛/海岸/观星,极寒/海岸/00000/0/false/false'],
    ['Mirvak', 'ReachBackToMirvakList', '/5/7/灯塔/31/老葛/海岸/观星,极寒/7/00000/海岸/0'],
    ['Mirvak', 'TapBack', '/5/7/灯塔/31/老葛/海岸/观星,极寒/00000/海岸/0'],
    ['BookmarkList_Mirvak', 'Bookmark_Mirvak', '7'],
  ]);
});
