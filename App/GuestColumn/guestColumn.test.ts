/*
 * Runs the feature in a started app against a fake server. The tests call `start`, set
 * `server.respond`, dispatch actions and then compare the stored state, the sent requests or the
 * analytics calls. The server is shared by the tests, so `start` has to empty its request log.
 * Tests that need a pending response hold it back with `createGate` and dispatch with
 * `dispatchAndFlush`.
 */
import { AuthActions } from '@/Account';
import { account } from '@/Account/feature';
import { Tracker } from '@/Analytics/Tracker';
import { article } from '@/Article/feature';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { NOT_FOUND } from '@/Backend/http';
import { createListRequestAction, getListFromState } from '@/Lists';
import { lists } from '@/Lists/feature';
import { navigation } from '@/Navigation/feature';
import { ListType } from '@/News';
import { pickSlices, startApp } from '@/Store/startApp';
import { guestColumn } from './feature';
import { createGuestColumnTracking } from './GuestColumnTracking';
import { VxGuestActions } from './VxGuestRedux';

const { vxguestRequest } = VxGuestActions;
const server = createFakeServer();

const post = { id: 7, title: '灯塔', catName: '海岸', url: 'https://news.example/post-7.html' };
const respondWith = (...list: object[]) => ({ body: { result: { list } } });

async function start() {
  // Empties the same array instead of replacing it. Afterwards, `server.requests[0]` is the first
  // request of the current test.
  server.requests.length = 0;
  const others = pickSlices(account, backend, navigation, article);
  const app = await startApp(guestColumn, lists, others);
  const { getState } = app;
  const bloggers = (listType: string) => ({
    load: (offset: string | null) => app.run(createListRequestAction({ listType }, offset)),
    stored: () => {
      // Joins the IDs into one string, such as '31,32', so that a single comparison covers their
      // number, order and duplicates.
      const { listItemInfos, ...list } = getListFromState(getState(), { listType }).toObject();
      return { ...list, ids: listItemInfos.map(({ id }) => id).join() };
    },
  });
  return { ...app, bloggers, stored: (id: string) => getState().vxGuest.get(id) };
}

/** Creates a promise that delays a response until the test calls `release`. */
function createGate() {
  // `withResolvers` hands out the resolve function, so the test decides when the waiting handler
  // continues.
  const { promise: released, resolve: release } = Promise.withResolvers<void>();
  return { released, release };
}

// Each row has a name, the response to a request for post 7, and the expected entry under '7'. In
// the first row the response has ID 8, but the post must still be found under the requested ID.
test.each([
  [
    'under another id',
    respondWith({ ...post, id: 8, blocks: [] }),
    { detail: { hasDetail: true } },
  ],
  ['without an id', respondWith({ title: '灯塔', blocks: [] }), { detail: { articleId: '7' } }],
  ['without a text', respondWith(post), { detail: { hasDetail: false, mainCategory: '海岸' } }],
  ['that does not exist', respondWith(), { error: NOT_FOUND }],
  ['with an error response', { body: { code: 200 } }, { error: 'INVALID_RESPONSE' }],
])('a post %s', async (_, response, expected) => {
  const { run, stored } = await start();
  server.respond = () => response;
  await run(vxguestRequest('7'));
  // `fetching` must be false in the failing rows too, or the post would seem to load forever.
  expect(stored('7')).toMatchObject({ ...expected, fetching: false });
});

test('a block has an image, plain text, both or neither', async () => {
  const { run, stored } = await start();
  const images = { mediaId: 3, cdnUrl: 'https://cdn.example/3.webp', caption: '晨雾' };
  // The third block has an empty array where the second has an image object, and null as its text.
  // Both must count as absent.
  const blocks = [
    { blockType: 'text', htmlTokens: '<b>潮水' },
    { blockType: 'imgtxt', images, htmlTokens: '' },
    { images: [], htmlTokens: null },
  ];
  server.respond = () => respondWith({ ...post, blocks });
  await run(vxguestRequest('7'));
  // The numeric `mediaId` 3 becomes the string '3'.
  const image = { media_id: '3', caption: '晨雾' };
  // Text becomes a nested list with one text token, in which the unclosed `<b>` stays as literal
  // characters. Empty and null texts both become an empty list.
  const content = [
    { image: null, htmlTokens: [[{ type: 'text', content: '<b>潮水' }]] },
    { image, htmlTokens: [] },
    { image: null, htmlTokens: [] },
  ];
  // `toMatchObject` ignores additional properties of a block, but the number of blocks must be
  // equal.
  expect(stored('7')?.detail?.blocks).toMatchObject(
    content.map((content) => ({ block: { content } })),
  );
});

test('two posts can load at the same time, and a failed refresh keeps the post', async () => {
  const { run, dispatchAndFlush, stored } = await start();
  const { released, release } = createGate();
  server.respond = async ({ query }) => {
    // Only the request for post 7 waits. Post 8 gets its response at once.
    if (query.articleId === '7') await released;
    return respondWith({ ...post, blocks: [] });
  };
  await dispatchAndFlush(vxguestRequest('7'), vxguestRequest('8'));
  // Each post has its own `fetching` flag: 8 is finished while 7 is still waiting at the gate.
  expect([stored('7')?.fetching, stored('8')?.fetching]).toEqual([true, false]);
  release();
  // Without an action, this only lets the released request for post 7 finish before the server
  // starts to fail.
  await run();
  server.respond = () => ({ status: 500 });
  await run(vxguestRequest('7'));
  // The failure ends the fetching, but the title from the first response is still there.
  expect(stored('7')).toMatchObject({ fetching: false, detail: { title: '灯塔' } });
});

test('the list of followed bloggers ends with the page without `nextOffset`', async () => {
  const { run, bloggers, getState } = await start();
  const { load, stored } = bloggers(ListType.VX_FOLLOW);
  await run(AuthActions.updateAuthToken({ authorization: 'token' }));
  // The first request has no `page`, so it gets the first page. The numeric offset 2 and the
  // string count '3' check the conversion to '2' and 3.
  server.respond = ({ query }) => ({
    body: {
      result: query.page
        ? { items: [{ id: 33 }] }
        : { items: [{ id: 31, messageNum: 0 }, { id: 32 }], nextOffset: 2, count: '3' },
    },
  });
  await load(null);
  expect(stored()).toMatchObject({ ids: '31,32', nextOffset: '2', isEndOfList: false });
  expect(getState().auth.followCount).toBe(3);
  await load('2');
  expect(stored()).toMatchObject({ ids: '31,32,33', isEndOfList: true });
  // The offset of the first page comes back as `page` of the second request.
  expect(server.requests.map(({ query }) => query.page)).toEqual([undefined, '2']);
  expect(server.requests[0]?.headers.authorization).toBe('Bearer token');
});

test('posts load in numbered pages of 20', async () => {
  const { bloggers } = await start();
  const { load, stored } = bloggers(ListType.VX_GUEST);
  // The IDs show which page was requested: page 1 returns '11' and page 2 returns '21'. With 25
  // posts and 20 per page there are two pages, so page 2 ends the list.
  server.respond = ({ query: { current } }) => ({
    body: { result: { list: [{ id: `${current}1` }], pagination: { current, total: 25 } } },
  });
  await load(null);
  expect(stored()).toMatchObject({ ids: '11', nextOffset: '2' });
  await load('2');
  expect(stored()).toMatchObject({ ids: '11,21', isEndOfList: true });
  expect(server.requests[1]?.query).toMatchObject({ current: '2', pageSize: '20' });
});

test('signing out clears the lists of fans and followed bloggers, and ignores pending responses', async () => {
  const { run, dispatchAndFlush, bloggers, getState } = await start();
  const { load, stored: list } = bloggers(ListType.VX_FAN);
  await run(AuthActions.updateAuthToken({ authorization: 'token' }));
  server.respond = () => ({ body: { result: { items: [{ id: 31 }], count: 1 } } });
  await load(null);
  expect(list().ids).toBe('31');
  const { released, release } = createGate();
  // Keeps the handler from above, because the gated handler that replaces it calls it after the
  // release.
  const respond = server.respond;
  server.respond = async (request) => {
    await released;
    return respond(request);
  };
  // The request is sent but stays behind the gate, so the sign-out happens while it is pending.
  await dispatchAndFlush(createListRequestAction({ listType: ListType.VX_FAN }, null));
  await dispatchAndFlush(AuthActions.authLogout());
  // The release must come after the sign-out. Otherwise the response would arrive in time and the
  // test would prove nothing.
  release();
  // This request is sent without a user, so the last assertion can check its headers.
  await run(vxguestRequest('7'));
  // The late response contains blogger 31 and a count of 1, and neither may reach the state.
  expect([list().ids, getState().auth.fanCount]).toEqual(['', null]);
  expect(server.requests.at(-1)?.headers).not.toHaveProperty('authorization');
});

test('analytics events contain the post, its blogger and its column in a fixed order', async () => {
  const { run, stored, getState } = await start();
  const details = { userId: 31, userName: '老葛', tag: '观星,极寒', blocks: [] };
  server.respond = () => respondWith({ ...post, ...details });
  await run(vxguestRequest('7'));
  // Fixes the time that appears as the 5 at the start of the longer labels.
  jest.spyOn(Date, 'now').mockReturnValue(5);
  // The empty implementations record the calls without running the real tracker.
  const events = jest.spyOn(Tracker, 'trackEvent').mockImplementation(() => {});
  const views = jest.spyOn(Tracker, 'trackScreenView').mockImplementation(() => {});
  const detail = stored('7')?.detail;
  if (!detail) throw new Error('the post has not loaded');
  const tracking = createGuestColumnTracking('route', getState);
  tracking.view(detail);
  // A copy of the post is a new object with the same content. It must not count as a second view.
  tracking.view({ ...detail });
  tracking.reachShortCut(detail);
  tracking.back(detail);
  // Reaching the same point again, even after `back`, must not send a second event.
  tracking.reachShortCut(detail);
  tracking.report('bookmark', { articleId: '7' }, {});
  expect(views.mock.calls).toEqual([['海岸/7/灯塔']]);
  // Leaves out the `GTM_EVENT` calls, as only the other events are compared here.
  const reported = events.mock.calls.filter(([, action]) => action !== 'GTM_EVENT');
  // Compares the whole label, so a swapped, missing or additional part fails the test.
  expect(reported.map(([category, action, payload]) => [category, action, payload?.ga])).toEqual([
    ['Mirvak', 'ViewMirvak', '/5/7/灯塔/31/老葛/海岸/观星,极寒/海岸/00000/0/false/false'],
    ['Mirvak', 'ReachBackToMirvakList', '/5/7/灯塔/31/老葛/海岸/观星,极寒/7/00000/海岸/0'],
    ['Mirvak', 'TapBack', '/5/7/灯塔/31/老葛/海岸/观星,极寒/00000/海岸/0'],
    ['BookmarkList_Mirvak', 'Bookmark_Mirvak', '7'],
  ]);
});
