/*
 * Exercises the debug menu that testers use. `start` opens the app, waits for its remote config
 * and goes to the menu; the tests then tap rows and switches there and compare the effect with the
 * store, the storage or the screen. The config has to be loaded first, so that its arrival can't
 * interfere with what a tester sets afterwards.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';

const { open, sandbox } = setUpBrowserTests();

async function start() {
  const app = await open();
  const { page, dispatch, state } = app;
  await until(
    () => state('app.appConfigState'),
    (loaded) => loaded === 'SUCCESS',
  );
  const openDebugMenu = () => dispatch({ type: 'Navigation/NAVIGATE', routeName: 'DebugMode' });
  await openDebugMenu();
  // Matches the beginning of the name, because a row may show its current value after the label.
  // The label becomes part of a pattern, so characters such as `(` would need escaping.
  const row = (label: string) => page.getByRole('button', { name: new RegExp(`^${label}`) }).last();
  const toggle = (label: string) => page.getByRole('switch', { name: label, exact: true });
  await row('Bucket').waitFor();
  return { ...app, openDebugMenu, row, toggle };
}

test("a tester's bucket overrides the remote config, also after a restart, until the tester resets it", async () => {
  const { page, dispatch, state, openDebugMenu, row } = await start();
  const waitForBucket = (bucket: string) =>
    until(
      () => state('app.bucketId'),
      (id) => id === bucket,
    );
  await row('Bucket').tap();
  await waitForBucket('00001');
  // The bucket must not change while it is overridden, so it can't tell when the new config has
  // arrived. `reloadAppTime` does, which is why each call needs a value that differs from the one
  // before.
  const updateConfig = async (reloadAppTime: number) => {
    await sandbox.config({ bucketId: '77777', appConfig: { reloadAppTime } });
    await dispatch({ type: 'LOAD_ALL_REMOTE_CONFIG' });
    await until(
      () => state('app.appConfig.reloadAppTime'),
      (time) => time === reloadAppTime,
    );
  };
  await updateConfig(1800);
  await waitForBucket('00001');
  await page.reload();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await waitForBucket('00001');

  await openDebugMenu();
  // Each tap moves one step on from `00001`, and the step after `00004` is the default, which ends
  // the override.
  for (const next of ['00002', '00003', '00004', 'default']) {
    await row('Bucket').tap();
    await waitForBucket(next);
  }
  // With 1800 again the wait would end at once, before the new config is there. Now the bucket of
  // the config, `77777`, gets through.
  await updateConfig(900);
  await waitForBucket('77777');
});

test('the debug menu triggers the review prompt, shows tracked events, copies ids and previews prompt messages', async () => {
  await sandbox.config({ appConfig: { popUpReview_enable: true } });
  const { page, context, device, dispatch, openDebugMenu, row, toggle } = await start();
  await toggle('Review pop up').click();
  await until(() => toggle('Review pop up').isDisabled(), Boolean);
  await toggle('Data Events Dialog').click();
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'ArticleDetail',
    params: { articleId: '1001', isSingleArticle: true },
  });
  await page
    .getByText(/ViewArticle/)
    .first()
    .waitFor();
  // The review prompt is expected only after the reader has returned from the article.
  await page.getByTestId('header-back-btn').last().tap();
  await page.getByText('满意 “Vornix”吗？').waitFor();
  await page.getByText('不满意', { exact: true }).tap();

  await device('back');
  await openDebugMenu();
  // The switch is read in a newly opened menu, so its state has to come from the app and not from
  // the earlier screen.
  assert.equal(await toggle('Data Events Dialog').isChecked(), true);
  await toggle('Data Events Dialog').click();

  // Without these permissions the browser refuses to let the script read the clipboard.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await row('Device ID').tap();
  const id = await page.evaluate(() => localStorage.getItem('deviceId'));
  await page.getByText(String(id), { exact: true }).tap();
  await page.getByText('Copy to ClipBoard Success').last().waitFor();
  assert.equal(await page.evaluate(() => navigator.clipboard.readText()), id);
  await device('back');

  await row('Prompt Message Test').tap();
  await page.getByLabel('Message', { exact: true }).fill('大潮');
  await row('Important Style').tap();
  await row('关闭').tap();
  await page.getByText('大潮', { exact: true }).waitFor({ state: 'detached' });
  await row('Notice Style').tap();
  await page.getByText('大潮', { exact: true }).waitFor();
  // `count` doesn't wait, so the message has to be visible first. Otherwise 0 would only mean that
  // nothing has been shown yet.
  assert.equal(await row('关闭').count(), 0);
});
