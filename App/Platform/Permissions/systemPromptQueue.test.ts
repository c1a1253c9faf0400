/*
 * Checks when the queue lets the next prompt appear if the app changes state while one is open.
 * `AppState` gets a set of listeners and a state that `setAppState` changes, to play a user who
 * leaves and returns. The queue's last prompt is module state shared by the tests, so each test
 * must leave its prompts closed.
 */
import { AppState, type AppStateStatus } from 'react-native';
import { queueSystemPrompt } from './systemPromptQueue';

jest.mock('../os', () => ({ os: 'android' }));

const listeners = new Set<(state: AppStateStatus) => void>();
jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
  listeners.add(listener);
  return { remove: () => listeners.delete(listener) };
});
const setAppState = (state: AppStateStatus) => {
  AppState.currentState = state;
  // Loops over a copy, as a listener may unsubscribe while it is being called.
  for (const listener of [...listeners]) listener(state);
};
const waitForPromises = () => new Promise((resolve) => setImmediate(resolve));

test.each([
  ['android', 'shows the next prompt, but still accepts a late result'],
  ['ios', 'waits, as the prompt is still open'],
])('after the user leaves the app and returns during a prompt, %s %s', async (system) => {
  jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', system);
  setAppState('active');
  const { promise, resolve } = Promise.withResolvers<string>();
  const first = queueSystemPrompt(() => promise);
  const next = jest.fn(async () => {});
  const second = queueSystemPrompt(next);
  // Lets the first prompt open and its listener register before the app goes to the background.
  await waitForPromises();
  setAppState('background');
  await waitForPromises();
  expect(next).not.toHaveBeenCalled();
  setAppState('active');
  await waitForPromises();
  // On Android the return itself closes the prompt. On iOS it only starts the 3 s of
  // `LONG_ACTIVE`, so `next` has to wait for the result.
  expect(next).toHaveBeenCalledTimes(system === 'android' ? 1 : 0);
  resolve('yes');
  expect(await first).toBe('yes');
  await second;
});

test('a prompt that iOS dismissed while locked counts as closed soon after the return', async () => {
  jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', 'ios');
  jest.useFakeTimers();
  const advance = (time: number) => jest.advanceTimersByTimeAsync(time);
  setAppState('active');
  const onResult = jest.fn();
  // The first function never gives a result, so only the second one can supply "as before".
  void queueSystemPrompt(
    () => new Promise<string>(() => {}),
    async () => 'as before',
  ).then(onResult);
  const next = jest.fn(async () => {});
  void queueSystemPrompt(next);
  await advance(500);
  setAppState('inactive');
  await advance(60_000);
  setAppState('active');
  await advance(2000);
  // The 500 ms before the lock don't count, as "inactive" cleared the timer. The full 3000 ms run
  // from the return: 2000 here and 1000 below.
  expect(next).not.toHaveBeenCalled();
  await advance(1000);
  expect(next).toHaveBeenCalledTimes(1);
  expect(onResult).toHaveBeenCalledWith('as before');
  jest.useRealTimers();
});
