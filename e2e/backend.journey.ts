/*
 * Runs the app in a browser against a sandbox backend, and checks what the app sends and keeps
 * when the device is offline, when a server fails, and when the remote config can't be refreshed.
 * The first two tests start with `openAndWait`, which lets the launch requests finish and then
 * resets the sandbox, so that `hotTagRequests` afterwards returns just what the test itself
 * caused. The config test calls `open` directly, because its config must be in the sandbox before
 * the app launches.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';

const { open, sandbox } = setUpBrowserTests();

const hotTags = { type: 'GET_HOT_TAGS_REQUEST' };
const traditional = { type: 'UPDATE_CURRENT_LANGUAGE', current: 'zh-Hant-TW' };
const hotTagRequests = () => sandbox.requests('VX_NEWSFEED_API', 'tags/hot');

/** Opens the app, and waits until the requests that it sends at launch have been sent. */
async function openAndWait() {
  const app = await open();
  await until(hotTagRequests, (all) => all.length > 0);
  await until(
    () => app.state('app.appConfigState'),
    (state) => state === 'SUCCESS',
  );
  await sandbox.reset();
  return app;
}

test('a request made offline is sent once when the network is back, in the language selected by then', async () => {
  const { dispatch, device } = await openAndWait();
  await device('setNetwork', { isConnected: false });
  await dispatch(hotTags);
  await dispatch(traditional);
  // Still empty after both dispatches: the request waits, so its language header can follow a
  // switch that was made after it.
  assert.deepEqual(await hotTagRequests(), []);
  await device('setNetwork', { isConnected: true });
  const [sent, ...more] = await until(hotTagRequests, (all) => all.length > 0);
  assert.equal(sent?.headers.language, 'zh-Hant-TW');
  assert.deepEqual(more, []);
});

test('a request to a failing server is tried six times', async () => {
  const { dispatch } = await openAndWait();
  await sandbox.faults({ path: 'tags/hot', status: 500 });
  await dispatch(hotTags);
  await until(hotTagRequests, (all) => all.length >= 6);
  // Wait for the sandbox's response to this request. If the app wrongly sends a seventh request, it arrives meanwhile.
  await sandbox.requests();
  assert.equal((await hotTagRequests()).length, 6);
});

test('the app applies its remote config, and keeps it while the server is down', async () => {
  await sandbox.config({ bucketId: '00002', appConfig: { hotSearchKeywordCount: 7 } });
  const { page, state } = await open();
  const getConfig = () =>
    Promise.all(['app.bucketId', 'app.appConfig.hotSearchKeywordCount'].map(state));
  await until(getConfig, (now) => String(now) === '00002,7');
  await sandbox.reset();
  await sandbox.faults({ service: 'FIREBASE', path: 'v1/', status: 503 });
  await page.reload();
  // After six failed attempts the config can't have come from the server, so the values below were
  // kept from before the reload.
  await until(
    () => sandbox.requests('FIREBASE', 'v1/'),
    (all) => all.length === 6,
  );
  assert.deepEqual(await getConfig(), ['00002', 7]);
});
