import { fakeServer } from '@/Backend/fakeServer';
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { startApp } from '@/Store/startApp';
import { HotSpot, HotSpotActions } from './HotSpotRedux';
import { hotSpotSagas } from './HotSpotSagas';

const server = fakeServer();

test('rankings are asked for once each time; a failure leaves them, an empty answer does not', async () => {
  const { run, getState } = await startApp({
    slices: [HotSpot, NetworkState],
    sagas: hotSpotSagas,
  });
  /** The names of the rankings after such an answer. */
  const after = async (status: number, body: unknown) => {
    server.respond = () => ({ status, body });
    await run(HotSpotActions.getHotSpotRequest());
    const { hotSpots, hasError } = getState().hotSpot;
    return hotSpots.map(({ name }) => name).join() + (hasError ? ' !' : '');
  };
  const article = { id: 7, data: { title: '灯塔' } };
  const items = [{ name: '热读', items: [article] }, { name: '影像' }];

  expect(await after(200, { items })).toBe('热读,影像');
  expect(getState().hotSpot.hotSpots[0]?.items).toEqual([{ ...article, id: '7' }]);
  expect(await after(500, {})).toBe('热读,影像 !');
  await run(NetworkStateActions.updateIsConnected(false));
  expect(await after(200, { items: [items[1]] })).toBe('影像');
  expect(await after(200, {})).toBe('');
  expect(server.requests).toHaveLength(4);
  expect(server.requests[0]).toMatchObject({
    path: 'ranking/list',
    query: { language: 'zh-Hans', platform: 'app' },
  });
});
