import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';

const { open, sandbox } = journey();

test('the page of an ad runs and opens windows, and reaches nothing of the app', async () => {
  const { page } = await open();
  await page.goto(`${page.url()}&gallery=ads`);
  const ad = page.frameLocator('iframe').first().locator('a');
  const reached = await ad.evaluate(() =>
    [() => parent.document, () => localStorage, () => document.cookie].filter((reach) => {
      try {
        return reach() !== undefined;
      } catch {
        return false;
      }
    }),
  );
  assert.deepEqual(reached, []);
  const opened = page.waitForEvent('popup');
  await ad.tap();
  assert.equal(await (await opened).evaluate(() => window.opener), null);
});

test('a start has its ad, unless that is late or a link has started the app', async () => {
  const { page, state, dispatch } = await open();
  /** How long readers wait for an ad, in milliseconds; a slow machine must not make it late. */
  const wait = async (time: number) => {
    const splashAdControl = { enableAdInColdStart: true, loadingSpinnerTime: time };
    const values = Object.entries(splashAdControl);
    await sandbox.config({
      appConfig: Object.fromEntries(
        values.map(([key, value]) => [`splashAdControl_${key}`, value]),
      ),
    });
    await dispatch({ type: 'LOAD_ALL_REMOTE_CONFIG' });
    await until(
      () => state('app.appConfig.splashAdControl.loadingSpinnerTime'),
      (held) => held === time,
    );
  };
  await wait(20_000);
  const close = page.getByRole('button', { name: '关闭' });
  await page.reload();
  await close.tap();
  await close.waitFor({ state: 'detached' });

  await wait(500);
  const splashAd = '123/news_app_splashad_1';
  await sandbox.faults({ service: 'ADS', path: splashAd, delay: 10_000 });
  const givenUp = page.waitForEvent('requestfailed', (request) => request.url().includes(splashAd));
  await page.reload();
  await givenUp;
  await page.getByTestId('bottomBar-issue-false-btn').tap();
  await page.getByTestId('bottomBar-issue-true-btn').waitFor();
  assert.equal(await close.count(), 0);

  await page.goto(`${page.url()}&link=${encodeURIComponent('zabro://article?id=1001')}`);
  await until(
    () => state('navigation.currentRouteName'),
    (route) => route === 'ArticleDetail',
  );
  assert.equal((await sandbox.requests('ADS', splashAd)).length, 2);
});
