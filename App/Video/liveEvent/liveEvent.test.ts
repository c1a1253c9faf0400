import { account } from '@/Account/feature';
import { fakeServer } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { video } from '../feature';
import { getEventPhase } from './LiveEventInfo';
import { LiveEventActions } from './LiveEventRedux';

const { liveEventRequest, liveEventReset } = LiveEventActions;
const server = fakeServer();

async function start() {
  server.requests = [];
  server.respond = ({ path }) => ({ body: { title: path, block: { type: 'image' } } });
  const { run, getState } = await startApp(
    video,
    withSlicesOnly(account, backend, i18n, components),
  );
  return { run, held: (screen: string) => getState().liveEvent.get(screen) };
}

test('each screen has its own event, which a refresh that fails leaves there', async () => {
  const { run, held } = await start();
  await run(liveEventRequest('one', 'a/../b'), liveEventRequest('two', 'c'));
  expect(held('one')?.liveEvent?.title).toBe('video/live/a%2F..%2Fb');
  expect(held('two')?.liveEvent?.title).toBe('video/live/c');

  server.respond = () => ({ body: { errors: [{ message: 'none' }] } });
  await run(liveEventRequest('one', 'a'));
  expect(held('one')).toMatchObject({ fetching: false, error: 'INVALID_RESPONSE', liveEvent: {} });
  expect(held('two')).toMatchObject({ error: null });
});

test('an answer for a screen that is gone is not kept', async () => {
  const { run, held } = await start();
  await run(liveEventRequest('one', 'a'), liveEventReset('one'));
  expect(server.requests).toHaveLength(1);
  expect(held('one')).toBeUndefined();
});

const hour = 3600;
test.each([
  [2 * hour, 3 * hour, 4 * hour, ['liveEventWillStart', ' 1 小时后']],
  [3 * hour, 3 * hour, 4 * hour, ['liveEventStarted', '刚刚']],
  [4 * hour, 2 * hour, 4 * hour, ['liveEventEnded', '刚刚']],
  [9 * hour, 2 * hour, 4 * hour, ['liveEventEnded', ' 5 小时前']],
  [9 * hour, 0, 4 * hour, ['liveEventEnded', '']],
  [-1, 2 * hour, 4 * hour, ['liveEventWillStart', '']],
])('at %d, from %d to %d: %j', (serverTime, startTime, endTime, told) => {
  expect(getEventPhase({ serverTime, startTime, endTime })).toEqual(told);
});
