/*
 * Runs the app in a browser against the sandbox and checks what an ad's frame may do and when the
 * app shows an ad at its start. The first two tests act from inside the ad's iframe and watch for
 * popups or for requests that reach the sandbox. The last one changes the remote configuration,
 * then restarts the app by reloading the page, so a new setting must have arrived in the app's
 * state before the reload.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';

const { open, sandbox } = setUpBrowserTests();

test("an ad can run scripts and open a window, but can't access the app's document, storage or cookies", async () => {
  const { page } = await open();
  await page.goto(`${page.url()}&gallery=ads`);
  const ad = page.frameLocator('iframe').first().locator('a');
  // The accesses are wrapped in functions so that a blocked one throws inside the `try` and counts
  // as not accessible.
  const accessible = await ad.evaluate(() =>
    [() => parent.document, () => localStorage, () => document.cookie].filter((access) => {
      try {
        return access() !== undefined;
      } catch {
        return false;
      }
    }),
  );
  assert.deepEqual(accessible, []);
  // Listen before the tap, because the popup may open before the tap has returned.
  const popup = page.waitForEvent('popup');
  await ad.tap();
  assert.equal(await (await popup).evaluate(() => window.opener), null);
});

test('an ad can only open its link after a user gesture on the ad', async () => {
  const { page } = await open();
  // The ad asks for article 1003 every 20 ms, with faked focus and clicks. A real press stops this
  // loop first, so the gesture can't let 1003 through, and the trusted click then asks for 64001.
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
  const isRequested = async (id: number) =>
    (await sandbox.requests('VX_NEWSFEED_API', `articles/${id}`)).length > 0;
  // The counter must grow by more than 10, so the ad has tried repeatedly before the missing
  // request counts as proof.
  const assertLinkIsBlocked = async () => {
    const count = async () => Number(await ad.locator('p').textContent());
    const before = await count();
    await until(count, (now) => now > before + 10);
    assert.equal(await isRequested(1003), false);
  };
  await assertLinkIsBlocked();
  // A gesture on the app itself must not unlock the ad's link.
  await page.getByTestId('bottomBar-home-true-btn').tap();
  await assertLinkIsBlocked();

  await ad.getByRole('button').tap();
  await until(
    () => isRequested(64001),
    (isOpen) => isOpen,
  );
  assert.equal(await isRequested(1003), false);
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
      (current) => current === time,
    );
  };
  // Allow enough time to load the ad on a slow machine.
  await setTimeLimit(60_000);
  const close = page.getByRole('button', { name: '关闭' });
  await page.reload();
  await close.tap();
  await close.waitFor({ state: 'detached' });

  await setTimeLimit(500);
  const splashAd = '123/news_app_splashad_1';
  // With the response held, nothing but the time limit of 500 ms can end the wait for the ad.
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
  // The two reloads account for both requests, so the start by a link sent none.
  assert.equal((await sandbox.requests('ADS', splashAd)).length, 2);
});
