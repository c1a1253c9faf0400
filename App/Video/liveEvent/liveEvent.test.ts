/*
 * Sends live event actions through a started app with a fake server and checks what is stored for
 * each screen. The phases of an event are tested separately, as a plain function of three times.
 * The tests share one server, so each test that uses it has to call `start` first.
 */
import { account } from '@/Account/feature';
import { createFakeServer } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { i18n } from '@/I18n/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { video } from '../feature';
import { getEventPhase } from './LiveEventInfo';
import { LiveEventActions } from './LiveEventRedux';

const { liveEventRequest, liveEventReset } = LiveEventActions;
const server = createFakeServer();

async function start() {
  // Clears what an earlier test has sent, as a later test counts the requests.
  server.requests = [];
  // The path comes back as the title, so a stored event reveals which request it answers.
  server.respond = ({ path }) => ({ body: { title: path, block: { type: 'image' } } });
  const { run, getState } = await startApp(video, pickSlices(account, backend, i18n, components));
  return { run, stored: (screen: string) => getState().liveEvent.get(screen) };
}

test('each screen has its own event, and a failed refresh keeps it', async () => {
  const { run, stored } = await start();
  // The slashes in the first code must be encoded, or the code would change the path of the
  // request.
  await run(liveEventRequest('one', 'a/../b'), liveEventRequest('two', 'c'));
  expect(stored('one')?.liveEvent?.title).toBe('video/live/a%2F..%2Fb');
  expect(stored('two')?.liveEvent?.title).toBe('video/live/c');

  // The fake server reports an error in the body only, so this failure comes from the parser.
  server.respond = () => ({ body: { errors: [{ message: 'none' }] } });
  await run(liveEventRequest('one', 'a'));
  // The empty object matches an event with any fields. It fails only if the event is gone.
  expect(stored('one')).toMatchObject({
    fetching: false,
    error: 'INVALID_RESPONSE',
    liveEvent: {},
  });
  expect(stored('two')).toMatchObject({ error: null });
});

test('the response for a closed screen is ignored', async () => {
  const { run, stored } = await start();
  // The reset follows while the request is under way. The request count proves that a response was
  // due, so the missing entry isn't due to a missing request.
  await run(liveEventRequest('one', 'a'), liveEventReset('one'));
  expect(server.requests).toHaveLength(1);
  expect(stored('one')).toBeUndefined();
});

const hour = 3600;
// Rows two and three sit exactly on a boundary, which belongs to the later phase. The last two
// contain a time that isn't above 0: the phase is still found, but its text is empty.
test.each([
  [2 * hour, 3 * hour, 4 * hour, ['liveEventWillStart', ' 1 小时后']],
  [3 * hour, 3 * hour, 4 * hour, ['liveEventStarted', '刚刚']],
  [4 * hour, 2 * hour, 4 * hour, ['liveEventEnded', '刚刚']],
  [9 * hour, 2 * hour, 4 * hour, ['liveEventEnded', ' 5 小时前']],
  [9 * hour, 0, 4 * hour, ['liveEventEnded', '']],
  [-1, 2 * hour, 4 * hour, ['liveEventWillStart', '']],
])('at %d, from %d to %d: %j', (serverTime, startTime, endTime, expected) => {
  expect(getEventPhase({ serverTime, startTime, endTime })).toEqual(expected);
});
