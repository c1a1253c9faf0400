import { AppState, type AppStateStatus } from 'react-native';
import { askInTurn } from './systemPromptQueue';

jest.mock('../os', () => ({ os: 'android' }));

const listeners = new Set<(state: AppStateStatus) => void>();
jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
  listeners.add(listener);
  return { remove: () => listeners.delete(listener) };
});
const become = (state: AppStateStatus) => {
  AppState.currentState = state;
  for (const listener of [...listeners]) listener(state);
};
const settle = () => new Promise((resolve) => setImmediate(resolve));

test.each([
  ['android', 'goes on without an answer, which still counts when it comes late'],
  ['ios', 'still has its question up'],
])('who leaves a question on %s and comes back %s', async (system) => {
  jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', system);
  become('active');
  const { promise, resolve } = Promise.withResolvers<string>();
  const first = askInTurn(() => promise);
  const next = jest.fn(async () => {});
  const second = askInTurn(next);
  await settle();
  become('background');
  await settle();
  expect(next).not.toHaveBeenCalled();
  become('active');
  await settle();
  expect(next).toHaveBeenCalledTimes(system === 'android' ? 1 : 0);
  resolve('yes');
  expect(await first).toBe('yes');
  await second;
});

test('a question that an iPhone has taken away as it was locked is over soon after the return', async () => {
  jest.replaceProperty(jest.requireMock<{ os: string }>('../os'), 'os', 'ios');
  jest.useFakeTimers();
  const pass = (time: number) => jest.advanceTimersByTimeAsync(time);
  become('active');
  const lost = jest.fn();
  void askInTurn(
    () => new Promise<string>(() => {}),
    async () => 'as before',
  ).then(lost);
  const next = jest.fn(async () => {});
  void askInTurn(next);
  await pass(500);
  become('inactive');
  await pass(60_000);
  become('active');
  await pass(2000);
  expect(next).not.toHaveBeenCalled();
  await pass(1000);
  expect(next).toHaveBeenCalledTimes(1);
  expect(lost).toHaveBeenCalledWith('as before');
  jest.useRealTimers();
});
