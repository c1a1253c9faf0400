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

test('an ad opens its page after a touch on it, and never by itself', async () => {
  const { page } = await open();
  const html = `<button>广告</button><p></p><script>
    const open = (id) =>
      parent.postMessage({ name: 'action', info: '{"link":"zabro://article?id=' + id + '"}' }, '*');
    let count = 0;
    const own = setInterval(() => {
      focus();
      document.querySelector('button').click();
      open(1003);
      document.querySelector('p').textContent = ++count;
    }, 20);
    onpointerdown = () => clearInterval(own);
    onclick = ({ isTrusted }) => isTrusted && open(64001);
  </script>`;
  await page.route('**/api/ADS/**', (route) =>
    route.fulfill({ json: { width: 300, height: 250, html } }),
  );
  await page.reload();
  const ad = page.frameLocator('iframe').first();
  const opened = async (id: number) =>
    (await sandbox.requests('VX_NEWSFEED_API', `articles/${id}`)).length > 0;
  const speaksInVain = async () => {
    const count = async () => Number(await ad.locator('p').textContent());
    const before = await count();
    await until(count, (now) => now > before + 10);
    assert.equal(await opened(1003), false);
  };
  await speaksInVain();
  await page.getByTestId('bottomBar-home-true-btn').tap();
  await speaksInVain();

  await ad.getByRole('button').tap();
  await until(
    () => opened(64001),
    (isOpen) => isOpen,
  );
  assert.equal(await opened(1003), false);
});

test('the app shows an ad when it starts, unless the ad loads too slowly or a link has started the app', async () => {
  const { page, state, dispatch, waitForScreen } = await open();
  /** Sets how long the app waits for the ad, in milliseconds. */
  const setTimeLimit = async (time: number) => {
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
  // Longer than the slowest machine needs to load the ad.
  await setTimeLimit(60_000);
  const close = page.getByRole('button', { name: '关闭' });
  await page.reload();
  await close.tap();
  await close.waitFor({ state: 'detached' });

  await setTimeLimit(500);
  const splashAd = '123/news_app_splashad_1';
  await sandbox.hold({ service: 'ADS', path: splashAd });
  const canceled = page.waitForEvent('requestfailed', (request) =>
    request.url().includes(splashAd),
  );
  await page.reload();
  await canceled;
  await page.getByTestId('bottomBar-issue-false-btn').tap();
  await page.getByTestId('bottomBar-issue-true-btn').waitFor();
  assert.equal(await close.count(), 0);

  await page.goto(`${page.url()}&link=${encodeURIComponent('zabro://article?id=1001')}`);
  await waitForScreen('ArticleDetail');
  assert.equal((await sandbox.requests('ADS', splashAd)).length, 2);
});
