import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { journey, until } from './app.ts';
import { signInWhenAsked } from './signIn.ts';

const { open, sandbox } = journey();

const isPlaying = (page: Page) =>
  page
    .locator('video')
    .evaluateAll((videos) =>
      (videos as HTMLVideoElement[]).some(({ paused, currentTime }) => !paused && currentTime > 0),
    );

test('a live event plays after the sign-in, waits below other screens, and survives a second one', async () => {
  const { page, device, dispatch } = await open();
  // No ad stands before the broadcast.
  await sandbox.faults({ service: 'ADS', path: 'gampad', status: 204 });
  await device('openLink', 'zabro://liveevent?code=harbour');
  await page.getByText('登录后即可观看本场直播').waitFor();
  assert.equal(await page.locator('video').count(), 0);
  await page.getByRole('button', { name: '立即登入' }).tap();
  await signInWhenAsked(page);
  await until(() => isPlaying(page), Boolean);

  await sandbox.faults({ path: 'video/live/final', status: 503, times: 6 });
  await dispatch({
    type: 'Navigation/NAVIGATE',
    routeName: 'LiveEvent',
    params: { code: 'final' },
  });
  await until(
    () => isPlaying(page),
    (plays) => !plays,
  );
  await page.getByRole('button', { name: '发生错误，请重试' }).tap();
  await page.getByText('预计直播将于 1 小时后开始').waitFor();
  await device('back');
  await until(() => isPlaying(page), Boolean);
  assert.equal(await page.getByText('从日落到亮灯').isVisible(), true);

  await page.getByRole('link', { name: '报名页' }).tap();
  await until(
    () => sandbox.requests('WEB', 'pages/advertise'),
    ({ length }) => length === 1,
  );
});
