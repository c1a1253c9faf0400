import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { journey, until } from './app.ts';

const { open, sandbox } = journey();
beforeEach(() => sandbox.reset());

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
  await sandbox.config({ appConfig: { splashAdControl_enableAdInColdStart: true } });
  const { page, state } = await open();
  await until(() => state('app.appConfig.splashAdControl.enableAdInColdStart'), Boolean);
  const close = page.getByRole('button', { name: '关闭' });
  await page.reload();
  await close.tap();
  await close.waitFor({ state: 'detached' });

  const splashAd = '123/news_app_splashad_1';
  await sandbox.faults({ service: 'ADS', path: splashAd, delay: 3000 });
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
