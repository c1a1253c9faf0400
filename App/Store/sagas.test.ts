import { createAppStore } from './createAppStore';
import { fork, put, take } from './effects';
import { cancelOn, runInSequence, takeEvery, takeLatest, takeLatestBy } from './sagas';
import { defineSlice } from './slice';

const Loads = defineSlice({ key: 'loads', initial: [] as string[], resetOn: 'nothing' }, (on) => ({
  load: on((list: string, page: number) => ({ list, page })),
  answer: on((page: number) => ({ page })),
  loaded: on(
    (text: string) => ({ text }),
    (state, { text }) => [...state, text],
  ),
  failed: on(
    (text: string) => ({ text }),
    (state, { text }) => [...state, `failed ${text}`],
  ),
}));
const { load, answer, loaded, failed } = Loads.Actions;

function* loadPage({ list, page }: ReturnType<typeof load>) {
  yield* take(answer);
  if (page === 13) throw new Error('unlucky');
  yield* put(loaded(`${list} ${page}`));
}

const failure = (_: unknown, action: ReturnType<typeof load>) => failed(action.list);

test.each([
  ['every', takeEvery(load, loadPage), ['a 1', 'b 1', 'a 2']],
  ['latest', takeLatest(load, loadPage), ['a 2']],
  ['latest per list', takeLatestBy(load, ({ list }) => list, loadPage), ['b 1', 'a 2']],
])('runs of one type side by side: %s', (_, worker, expected) => {
  const { dispatch, getState } = createAppStore({ slices: [Loads], sagas: [worker] });
  dispatch(load('a', 1));
  dispatch(load('b', 1));
  dispatch(load('a', 2));
  dispatch(answer(0));
  expect(getState()).toHaveProperty('loads', expected);
});

test('runs in turn wait for one another', () => {
  const sagas = [runInSequence(takeEvery(load, loadPage, failure))];
  const { dispatch, getState } = createAppStore({ slices: [Loads], sagas });
  dispatch(load('a', 1));
  dispatch(load('b', 1));
  dispatch(load('a', 2));
  for (let answers = 0; answers < 2; answers++) dispatch(answer(0));
  expect(getState()).toHaveProperty('loads', ['a 1', 'b 1']);
});

test.each([
  ['every', takeEvery(load, loadPage)],
  ['latest', takeLatest(load, loadPage)],
  ['in turn', runInSequence(takeEvery(load, loadPage))],
])('what a reader asked for ends with him, and the next one is served: %s', (_, worker) => {
  const sagas = cancelOn('memberLogout', worker);
  const { dispatch, getState } = createAppStore({ slices: [Loads], sagas });
  dispatch(load('his', 1));
  dispatch(load('his', 2));
  dispatch({ type: 'AUTH_LOGOUT' });
  dispatch({ type: 'LOGOUT_SUCCESS' });
  dispatch(answer(0));
  dispatch(load('hers', 1));
  dispatch(answer(0));
  expect(getState()).toHaveProperty('loads', ['hers 1']);
});

test('an error that escapes a run ends in its failure action and stops no other worker', () => {
  const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const sagas = [takeEvery(load, loadPage, failure)];
  const { dispatch, getState } = createAppStore({ slices: [Loads], sagas });
  dispatch(load('a', 13));
  dispatch(load('b', 1));
  dispatch(answer(0));
  dispatch(load('c', 2));
  dispatch(answer(0));
  expect(getState()).toHaveProperty('loads', ['failed a', 'b 1', 'c 2']);
  expect(log).toHaveBeenCalledWith(expect.stringContaining('unlucky'));
});

test('nor does one that escapes steps beside a run, or the failure action', () => {
  const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const broken = () => {
    throw new Error('broken');
  };
  const sagas = [
    takeEvery(load, () => fork(broken)),
    takeEvery(load, broken, broken),
    takeEvery(answer, ({ page }) => put(loaded(`${page}`))),
  ];
  const { dispatch, getState } = createAppStore({ slices: [Loads], sagas });
  dispatch(load('a', 1));
  dispatch(answer(1));
  expect(getState()).toHaveProperty('loads', ['1']);
  expect(log.mock.calls.join()).toContain('broken');
});
