import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';

const { open, sandbox } = journey();

const hotTags = { type: 'GET_HOT_TAGS_REQUEST' };
const traditional = { type: 'UPDATE_CURRENT_LANGUAGE', current: 'zh-Hant-TW' };
const hotTagRequests = () => sandbox.requests('VX_NEWSFEED_API', 'tags/hot');

/** A phone that has started and asked for what it asks for by itself. */
async function started() {
  const app = await open();
  await until(hotTagRequests, (all) => all.length > 0);
  await until(
    () => app.state('app.appConfigState'),
    (state) => state === 'SUCCESS',
  );
  await sandbox.reset();
  return app;
}

test('a call without network goes out when it is back, once, in the language of then', async () => {
  const { dispatch, device } = await started();
  await device('setNetwork', { isConnected: false });
  await dispatch(hotTags);
  await dispatch(traditional);
  assert.deepEqual(await hotTagRequests(), []);
  await device('setNetwork', { isConnected: true });
  const [sent, ...more] = await until(hotTagRequests, (all) => all.length > 0);
  assert.equal(sent?.headers.language, 'zh-Hant-TW');
  assert.deepEqual(more, []);
});

test('a server that fails is asked six times', async () => {
  const { dispatch } = await started();
  await sandbox.faults({ path: 'tags/hot', status: 500 });
  await dispatch(hotTags);
  await until(hotTagRequests, (all) => all.length >= 6);
  // Whatever would follow would be here before the answer to this.
  await sandbox.requests();
  assert.equal((await hotTagRequests()).length, 6);
});

test('the app follows its remote configuration and keeps it when the service is down', async () => {
  await sandbox.config({ bucketId: '00002', appConfig: { hotSearchKeywordCount: 7 } });
  const { page, state } = await open();
  const held = () =>
    Promise.all(['app.bucketId', 'app.appConfig.hotSearchKeywordCount'].map(state));
  await until(held, (now) => String(now) === '00002,7');
  await sandbox.reset();
  await sandbox.faults({ service: 'FIREBASE', path: 'v1/', status: 503 });
  await page.reload();
  await until(
    () => sandbox.requests('FIREBASE', 'v1/'),
    (all) => all.length === 6,
  );
  assert.deepEqual(await held(), ['00002', 7]);
});
