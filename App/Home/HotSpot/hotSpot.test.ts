/*
 * Tests the path from a ranking request through the saga and the parser into the store, with a
 * fake server. One test runs four requests in a row on the same store, so each expectation depends
 * on the state left by the one before.
 */
import { createFakeServer } from '@/Backend/createFakeServer';
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { startApp } from '@/Store/startApp';
import { HotSpot, HotSpotActions } from './HotSpotRedux';
import { hotSpotSagas } from './HotSpotSagas';

const server = createFakeServer();

test('rankings are requested without retries; a failure keeps the old ones, an empty response does not', async () => {
  const { run, getState } = await startApp({
    slices: [HotSpot, NetworkState],
    sagas: hotSpotSagas,
  });
  /** Mocks a response and returns the names of the stored rankings. Adds "!" if an error is stored. */
  const getNamesAfter = async (status: number, body: unknown) => {
    server.respond = () => ({ status, body });
    await run(HotSpotActions.getHotSpotRequest());
    const { hotSpots, hasError } = getState().hotSpot;
    return hotSpots.map(({ name }) => name).join() + (hasError ? ' !' : '');
  };
  const article = { id: 7, data: { title: '灯塔' } };
  // The second ranking has no `items`, which must not make the response invalid.
  const items = [{ name: '热读', items: [article] }, { name: '影像' }];

  expect(await getNamesAfter(200, { items })).toBe('热读,影像');
  // The server sends the id as a number; the parser turns 7 into '7'.
  expect(getState().hotSpot.hotSpots[0]?.items).toEqual([{ ...article, id: '7' }]);
  expect(await getNamesAfter(500, {})).toBe('热读,影像 !');
  // The store now says that the device is offline, yet the next request has to go out at once.
  await run(NetworkStateActions.updateIsConnected(false));
  expect(await getNamesAfter(200, { items: [items[1]] })).toBe('影像');
  expect(await getNamesAfter(200, {})).toBe('');
  // Four calls and four requests: neither the response with status 500 nor the offline state has
  // caused another one.
  expect(server.requests).toHaveLength(4);
  expect(server.requests[0]).toMatchObject({
    path: 'ranking/list',
    query: { language: 'zh-Hans', platform: 'app' },
  });
});
