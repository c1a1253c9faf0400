import { account } from '@/Account/feature';
import { Tracker } from '@/Analytics/Tracker';
import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { NetworkState } from '@/Backend/NetworkStateRedux';
import { Toastr } from '@/Components/Toasts/ToastrRedux';
import { createAppStore } from '@/Store/createAppStore';
import { startApp } from '@/Store/startApp';
import { getEpisodeCommentArticle, parseEpisode } from './Episode';
import { createEpisodeTracking, type EpisodeTracking } from './EpisodeTracking';
import { OttVideoDetail, OttVideoDetailActions } from './OttVideoDetailRedux';
import { ottVideoDetailSagas } from './OttVideoDetailSagas';

const server = fakeServer();

async function start() {
  server.requests = [];
  const { run, getState } = await startApp({
    slices: [OttVideoDetail, NetworkState, Toastr],
    sagas: ottVideoDetailSagas,
  });
  return {
    ask: (...ids: string[]) =>
      run(...ids.map((id) => OttVideoDetailActions.getOttVideoDetailRequest(id))),
    stored: (id: string) => getState().ott.videoDetail.get(id),
    toast: () => getState().toastr.currentMessage.message?.title,
  };
}

test('episodes that are asked for at once all come, whatever happens to one of them', async () => {
  const { ask, stored, toast } = await start();
  server.respond = ({ path }) =>
    path === 'articles/2' ? { status: 503 } : { body: { title: path } };
  await ask('1', '2', '3');
  expect(['1', '3'].map((id) => stored(id)?.episode?.title)).toEqual(['articles/1', 'articles/3']);
  expect(stored('1')).toMatchObject({ fetching: false, error: null, isServerError: false });
  expect(stored('2')).toEqual({ fetching: false, error: null, isServerError: true });
  expect(server.requests.filter(({ path }) => path === 'articles/2')).toHaveLength(6);
  expect(toast()).toBeUndefined();
});

test.each([
  ['no body', 200, 'INVALID_DATA_OR_META'],
  ['none such', 404, 'NOT_FOUND'],
])(
  'an answer with %s is told, and leaves the episode that is there',
  async (_, status, problem) => {
    const { ask, stored, toast } = await start();
    server.respond = () => ({ body: { title: '灯塔' } });
    await ask('1');
    server.respond = () => ({ status });
    await ask('1');
    expect(stored('1')).toMatchObject({ error: problem, episode: { title: '灯塔' } });
    expect(toast()).toBe(problem);
  },
);

test.each([
  [{ articleId: 7, comment: { categoryId: 71, url: 'https://a' } }, '71_7'],
  [{ articleId: 7, comment: { url: 'https://a' } }, undefined],
  [{ comment: { categoryId: 71, url: 'https://a' } }, undefined],
])('the comments of %j are filed under %s', (episode, thread) => {
  expect(getEpisodeCommentArticle(parseEpisode({ title: '灯塔', ...episode }))?.articleId).toBe(
    thread,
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

// The services join the values in this order, behind those of the reader.
test.each<[string, (on: EpisodeTracking) => void]>([
  [
    'video_back_to_article click 周末/a/7',
    (on) => on.openArticle(episode, episode.sectionCategory),
  ],
  [
    'video_back_to_episode_list click 周末/a/TopBackArrow/7',
    (on) => on.back(episode, episode.sectionCategory),
  ],
  [
    'video_related_article_list reach 慢慢聊/陆一帆/0/7/a/-1/b',
    (on) => {
      for (const item of [...related, ...related]) on.reachRelated(episode, item);
    },
  ],
  [
    'video_related_article_list click 慢慢聊/陆一帆/SmallImage_Text/0/7/a/-1/b',
    (on) => {
      for (const item of related) on.pressRelated(episode, item, 'SmallImage_Text');
    },
  ],
])('what the reader does is reported as %s', (expected, act) => {
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReset();
  const slices = [account, backend].flatMap(({ slices = [] }) => slices);
  act(createEpisodeTracking(createAppStore({ slices, sagas: [] }).getState));
  const reported = trackEvent.mock.calls.map(([category, action, { ga } = {}]) =>
    [category, action, String(ga).split('/').slice(4).join('/')].join(' '),
  );
  expect(reported).toEqual([expected]);
});
