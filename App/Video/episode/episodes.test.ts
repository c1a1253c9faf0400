/*
 * Tests loading, parsing and tracking of episodes without rendering a screen. The loading tests
 * run the real slice and sagas against a fake server, and then read the stored entry, the toast
 * and the requests made. The tracking tests call one method of the tracking object with a spy on
 * `Tracker`, and compare the events with a compact text form.
 */
import { account } from '@/Account/feature';
import { Tracker } from '@/Analytics/Tracker';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { NetworkState } from '@/Backend/NetworkStateRedux';
import { Toastr } from '@/Components/Toasts/ToastrRedux';
import { createAppStore } from '@/Store/createAppStore';
import { startApp } from '@/Store/startApp';
import { getArticleForComments, parseEpisode } from './Episode';
import { createEpisodeTracking, type EpisodeTracking } from './EpisodeTracking';
import { OttVideoDetail, OttVideoDetailActions } from './OttVideoDetailRedux';
import { ottVideoDetailSagas } from './OttVideoDetailSagas';

const server = createFakeServer();

async function start() {
  // The fake server is shared by the tests in this file, so requests left from an earlier test
  // would distort the counts.
  server.requests = [];
  const { run, getState } = await startApp({
    slices: [OttVideoDetail, NetworkState, Toastr],
    sagas: ottVideoDetailSagas,
  });
  return {
    // Dispatches one request action per ID in a single run, which is what lets the first test
    // check parallel loads.
    load: (...ids: string[]) =>
      run(...ids.map((id) => OttVideoDetailActions.getOttVideoDetailRequest(id))),
    stored: (id: string) => getState().ott.videoDetail.get(id),
    toast: () => getState().toastr.currentMessage.message?.title,
  };
}

test('several episodes load at the same time, even if one request fails', async () => {
  const { load, stored, toast } = await start();
  // Each successful body uses its own path as the title, so the assertions can tell if a response
  // ended up under the wrong ID.
  server.respond = ({ path }) =>
    path === 'articles/2' ? { status: 503 } : { body: { title: path } };
  await load('1', '2', '3');
  expect(['1', '3'].map((id) => stored(id)?.episode?.title)).toEqual(['articles/1', 'articles/3']);
  expect(stored('1')).toMatchObject({ fetching: false, error: null, isServerError: false });
  expect(stored('2')).toEqual({ fetching: false, error: null, isServerError: true });
  // All six requests come from one load of episode 2: a 503 is tried again several times before
  // `isServerError` is set. No toast appears for it.
  expect(server.requests.filter(({ path }) => path === 'articles/2')).toHaveLength(6);
  expect(toast()).toBeUndefined();
});

test.each([
  ['an empty response', 200, 'INVALID_DATA_OR_META'],
  ['a missing episode', 404, 'NOT_FOUND'],
])('%s shows an error and keeps the stored episode', async (_, status, problem) => {
  const { load, stored, toast } = await start();
  server.respond = () => ({ body: { title: '灯塔' } });
  await load('1');
  // The second load of the same ID fails after the first has stored an episode. The error must be
  // added to the entry without removing that episode.
  server.respond = () => ({ status });
  await load('1');
  expect(stored('1')).toMatchObject({ error: problem, episode: { title: '灯塔' } });
  expect(toast()).toBe(problem);
});

// The ID for comments joins category and article: 71 and 7 give `71_7`. If either is missing,
// there is no article for comments.
test.each([
  [{ articleId: 7, comment: { categoryId: 71, url: 'https://a' } }, '71_7'],
  [{ articleId: 7, comment: { url: 'https://a' } }, undefined],
  [{ comment: { categoryId: 71, url: 'https://a' } }, undefined],
])('the comments of %j are stored under %s', (episode, commentArticleId) => {
  expect(getArticleForComments(parseEpisode({ title: '灯塔', ...episode }))?.articleId).toBe(
    commentArticleId,
  );
});

const episode = parseEpisode({
  articleId: 7,
  title: '灯塔',
  video: { type: 'self_host_video', videoId: 'a' },
  sectionCategory: { code: 'weekend', title: '周末' },
  sectionRecommendation: [{ title: '渡口', category: '慢慢聊', host: '陆一帆', video_id: 'b' }],
});
const related = episode.sectionRecommendation;

// The expected values are in the order in which the app sends them, without the values about the user.
test.each<[string, (tracking: EpisodeTracking) => void]>([
  [
    'video_back_to_article click 周末/a/7',
    (tracking) => tracking.openArticle(episode, episode.sectionCategory),
  ],
  [
    'video_back_to_episode_list click 周末/a/TopBackArrow/7',
    (tracking) => tracking.back(episode, episode.sectionCategory),
  ],
  [
    'video_related_article_list reach 慢慢聊/陆一帆/0/7/a/-1/b',
    (tracking) => {
      // Reaches the same related episode twice, while the expected list has a single event. This
      // checks that repeated impressions are reported once.
      for (const item of [...related, ...related]) tracking.reachRelated(episode, item);
    },
  ],
  [
    'video_related_article_list click 慢慢聊/陆一帆/SmallImage_Text/0/7/a/-1/b',
    (tracking) => {
      for (const item of related) tracking.pressRelated(episode, item, 'SmallImage_Text');
    },
  ],
])('reports %s', (expected, act) => {
  // `spyOn` returns the existing spy from the second case on, so the reset is needed to drop the
  // calls of earlier cases.
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReset();
  const slices = [account, backend].flatMap(({ slices = [] }) => slices);
  act(createEpisodeTracking(createAppStore({ slices, sagas: [] }).getState));
  // Drops the first four segments of the `ga` path. For example, `p/q/r/s/周末/a/7` becomes
  // `周末/a/7`.
  const reported = trackEvent.mock.calls.map(([category, action, { ga } = {}]) =>
    [category, action, String(ga).split('/').slice(4).join('/')].join(' '),
  );
  // Comparing the whole list also fails the test if an extra event is sent.
  expect(reported).toEqual([expected]);
});
