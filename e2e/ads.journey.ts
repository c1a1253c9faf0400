import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey } from './app.ts';

const { open, sandbox } = journey();

async function openAds() {
  const { page } = await open();
  await page.goto(`${page.url()}&gallery=ads`);
  return page;
}

test('the page of an ad runs and opens windows, and reaches nothing of the app', async () => {
  const page = await openAds();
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

test('the ad at the start covers the app until it is closed; one that comes late is not shown', async () => {
  const page = await openAds();
  const start = page.getByRole('button', { name: 'Start the app' });
  const close = page.getByRole('button', { name: '关闭' });
  await start.tap();
  await close.tap();
  await close.waitFor({ state: 'detached' });

  await sandbox.faults({ service: 'ADS', path: '123/news_app_splashad_1', delay: 3000 });
  const givenUp = page.waitForEvent('requestfailed', (request) => /_splashad_/.test(request.url()));
  await start.tap();
  const spinner = page.getByRole('progressbar');
  await spinner.waitFor();
  await givenUp;
  await spinner.waitFor({ state: 'detached' });
  assert.equal(await close.count(), 0);
});
