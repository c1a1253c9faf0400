import { fakeServer } from '@/Backend/fakeServer';
import { NetworkState } from '@/Backend/NetworkStateRedux';
import { Toastr } from '@/Components/Toasts/ToastrRedux';
import { createAppStore } from '@/Store/createAppStore';
import { ottCommentArticleOf, readEpisode } from './Episode';
import { OttVideoDetail, OttVideoDetailActions } from './OttVideoDetailRedux';
import { ottVideoDetailWorkers } from './OttVideoDetailSagas';

const server = fakeServer();
const settle = async () => {
  for (let turns = 0; turns < 30; turns++) await new Promise(setImmediate);
};

function start() {
  server.requests = [];
  const { dispatch, getState } = createAppStore({
    slices: [OttVideoDetail, NetworkState, Toastr],
    workers: ottVideoDetailWorkers,
  });
  return {
    ask(...ids: string[]) {
      for (const id of ids) dispatch(OttVideoDetailActions.getOttVideoDetailRequest(id));
      return settle();
    },
    stored: (id: string) => getState().ott.videoDetail.get(id),
    toast: () => getState().toastr.currentMessage.message?.title,
  };
}

test('episodes that are asked for at once all come, whatever happens to one of them', async () => {
  const { ask, stored, toast } = start();
  server.answer = ({ path }) =>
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
  ['none such', 404, 'CLIENT_ERROR'],
])(
  'an answer with %s is told, and leaves the episode that is there',
  async (_, status, problem) => {
    const { ask, stored, toast } = start();
    server.answer = () => ({ body: { title: '灯塔' } });
    await ask('1');
    server.answer = () => ({ status });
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
  expect(ottCommentArticleOf(readEpisode({ title: '灯塔', ...episode }))?.articleId).toBe(thread);
});
