/*
 * Tests when sagas start, queue, get cancelled and recover from errors, using a real store. Each
 * run of `loadPage` pauses until a `respond` action arrives, so a test decides when runs finish.
 * Finished and failed runs append a text to the `loads` slice, whose order shows what happened.
 * Everything runs synchronously within `dispatch`, so no test has to wait.
 */
import { createAppStore } from './createAppStore';
import { fork, put, take } from './effects';
import { cancelOn, runInSequence, takeEvery, takeLatest, takeLatestBy } from './sagas';
import { defineSlice } from './slice';

const Loads = defineSlice({ key: 'loads', initial: [] as string[], resetOn: 'nothing' }, (on) => ({
  load: on((list: string, page: number) => ({ list, page })),
  respond: on((page: number) => ({ page })),
  loaded: on(
    (text: string) => ({ text }),
    (state, { text }) => [...state, text],
  ),
  failed: on(
    (text: string) => ({ text }),
    (state, { text }) => [...state, `failed ${text}`],
  ),
}));
const { load, respond, loaded, failed } = Loads.Actions;

function* loadPage({ list, page }: ReturnType<typeof load>) {
  yield* take(respond);
  if (page === 13) throw new Error('unlucky');
  yield* put(loaded(`${list} ${page}`));
}

const onError = (_: unknown, action: ReturnType<typeof load>) => failed(action.list);

// One `respond` releases every run still waiting. With `takeLatestBy`, `a 2` cancels `a 1` because
// both have the key `a`, while `b 1` continues.
test.each([
  ['takeEvery', takeEvery(load, loadPage), ['a 1', 'b 1', 'a 2']],
  ['takeLatest', takeLatest(load, loadPage), ['a 2']],
  ['takeLatestBy', takeLatestBy(load, ({ list }) => list, loadPage), ['b 1', 'a 2']],
])('runs that finish when several actions start a saga: %s', (_, saga, expected) => {
  const { dispatch, getState } = createAppStore({ slices: [Loads], sagas: [saga] });
  dispatch(load('a', 1));
  dispatch(load('b', 1));
  dispatch(load('a', 2));
  dispatch(respond(0));
  expect(getState()).toHaveProperty('loads', expected);
});

test('runInSequence starts a run when the previous one has finished', () => {
  const sagas = [runInSequence(takeEvery(load, loadPage, onError))];
  const { dispatch, getState } = createAppStore({ slices: [Loads], sagas });
  dispatch(load('a', 1));
  dispatch(load('b', 1));
  dispatch(load('a', 2));
  // Each response finishes one run and lets the next one start. After two responses, `a 2` has
  // started but still waits, so it is missing from the result.
  for (let responses = 0; responses < 2; responses++) dispatch(respond(0));
  expect(getState()).toHaveProperty('loads', ['a 1', 'b 1']);
});

test.each([
  ['takeEvery', takeEvery(load, loadPage)],
  ['takeLatest', takeLatest(load, loadPage)],
  ['runInSequence', runInSequence(takeEvery(load, loadPage))],
])('logout cancels running and queued sagas, but not those of the next user: %s', (_, saga) => {
  const sagas = cancelOn('memberLogout', saga);
  const { dispatch, getState } = createAppStore({ slices: [Loads], sagas });
  dispatch(load('first user', 1));
  dispatch(load('first user', 2));
  // `memberLogout` doesn't include this action, so the runs are cancelled only by the next one.
  dispatch({ type: 'AUTH_LOGOUT' });
  dispatch({ type: 'LOGOUT_SUCCESS' });
  // Would complete any run of the first user that had survived the logout.
  dispatch(respond(0));
  dispatch(load('second user', 1));
  dispatch(respond(0));
  expect(getState()).toHaveProperty('loads', ['second user 1']);
});

test('an uncaught error dispatches the action of `onError` and stops no other run', () => {
  const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const sagas = [takeEvery(load, loadPage, onError)];
  const { dispatch, getState } = createAppStore({ slices: [Loads], sagas });
  // Page 13 makes `loadPage` throw, but only after the response, when `b 1` is active too.
  dispatch(load('a', 13));
  dispatch(load('b', 1));
  dispatch(respond(0));
  dispatch(load('c', 2));
  dispatch(respond(0));
  expect(getState()).toHaveProperty('loads', ['failed a', 'b 1', 'c 2']);
  expect(log).toHaveBeenCalledWith(expect.stringContaining('unlucky'));
});

// Neither error can be caught inside `runAndLogErrors`: a failing fork aborts its parent from
// outside, and `onError` throws within the `catch` block. Since each run is spawned, the error
// ends that run alone, and the `respond` saga still adds `1`.
test('an error in a forked task or in `onError` stops no other saga', () => {
  const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const broken = () => {
    throw new Error('broken');
  };
  const sagas = [
    takeEvery(load, () => fork(broken)),
    takeEvery(load, broken, broken),
    takeEvery(respond, ({ page }) => put(loaded(`${page}`))),
  ];
  const { dispatch, getState } = createAppStore({ slices: [Loads], sagas });
  dispatch(load('a', 1));
  dispatch(respond(1));
  expect(getState()).toHaveProperty('loads', ['1']);
  expect(log.mock.calls.join()).toContain('broken');
});
