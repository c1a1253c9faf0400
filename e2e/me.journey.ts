/*
 * Covers the Me tab and the settings behind it: signing in and out, themes, autoplay, ad consent,
 * the date and the debug menu. `start` opens the app and goes to the tab, so every test begins
 * there. What must survive or vanish is checked after a reload, which leaves only stored data.
 * Tracked events come from the requests that the app sent, and changes outside the app are
 * simulated by moving it to the background and back.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { isDeepStrictEqual } from 'node:util';
import { type Phone, setUpBrowserTests, until } from './app.ts';
import { completeSignIn, createSignInAction } from './signIn.ts';

const { open, sandbox } = setUpBrowserTests();

async function start(phone: Phone = {}) {
  const app = await open(phone);
  const { page, waitForScreen } = app;
  const openTab = () => page.getByTestId('bottomBar-profile-false-btn').tap();
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().tap();
  /** Taps an option until its sheet closes, as the sheet ignores taps while it is opening. */
  const choose = async (name: string) => {
    const option = page.getByRole('button', { name, exact: true });
    await option.waitFor();
    await until(
      async () => {
        // The short timeout and the `catch` cover an option that disappears between two rounds.
        // The count then is 0 and ends the loop, so a successful tap isn't reported as an error.
        await option.dispatchEvent('click', {}, { timeout: 100 }).catch(() => {});
        return option.count();
      },
      (left) => left === 0,
    );
  };
  await openTab();
  await waitForScreen('Tabbar4');
  return { ...app, openTab, press, choose };
}
type App = Awaited<ReturnType<typeof start>>;

/** Tracked taps on the Me tab and in the settings, and tracked sign-outs. */
const getTrackedTaps = async () =>
  (await sandbox.requests('PIWIK'))
    .flatMap(({ body }) => (body as { requests: { e_c?: string; e_a?: string }[] }).requests)
    .filter(({ e_c = '' }) => ['MyAccountView', 'Setting', 'Session'].includes(e_c))
    .flatMap(({ e_a = '' }) => (/^Tap|^Logout$/.test(e_a) ? e_a : []));

/**
 * Opening the bookmarks without an account leads to the sign-in, so this way leaves the tracked
 * taps TapMyBookmark and TapLogin.
 */
async function signInWithSso({ page, press }: App) {
  await press('我的收藏');
  await completeSignIn(page);
  await page.getByTestId('MeScreen-username-text').getByText('海风').waitFor();
}

async function joinAsMember({ dispatch, waitForScreen, openTab }: App) {
  const login = { method: 'email', authId: 'alian@vornix.example', authSecret: 'sandbox' };
  await dispatch({ type: 'LOGIN_REQUEST', ...login });
  await waitForScreen('Tabbar1');
  // Members can still sign out after weeks, when their token has expired.
  await dispatch({ type: 'UPDATE_USER_TOKEN_EXPIRATION_TS', userTokenExpirationTs: 1 });
  // The sign-in ends on Tabbar1, so the Me tab has to be opened again before the settings can be
  // reached.
  await openTab();
}

// Each row lists the sign-ins and the taps that they alone cause. `joinAsMember` dispatches its
// action without touching a button, so it adds none.
for (const [name, signIns, taps] of [
  ['with the single sign-on', [signInWithSso], ['TapMyBookmark', 'TapLogin']],
  ['as a member', [joinAsMember], []],
  ['with both', [signInWithSso, joinAsMember], ['TapMyBookmark', 'TapLogin']],
] as const) {
  test(`a user who signed in ${name} signs out, and none of their data remains`, async () => {
    const app = await start();
    const { page, context, press, choose, waitForScreen, state, device, dispatch } = app;
    // One after the other, as each sign-in navigates and the second relies on where the first has
    // ended.
    for (const signIn of signIns) await signIn(app);
    await sandbox.setCookies({ 'www.vornix.localhost': { id: '7' } });

    await press('系统设定');
    await press('退出');
    // The first round is cancelled and must not sign out. The second is confirmed.
    await choose('取消');
    await press('退出');
    await choose('确定');
    await waitForScreen('Tabbar4');
    await page.getByTestId('MeScreen-login-touch').waitFor();
    await until(sandbox.getCookies, (left) => isDeepStrictEqual(left, {}));
    await device('setAppState', 'background');
    // TapLogout appears twice, for the cancelled and the confirmed round, but Logout once. For a
    // member the whole list is TapSetting, TapLogout, TapLogout, Logout.
    const expected = [...taps, 'TapSetting', 'TapLogout', 'TapLogout', 'Logout'];
    assert.deepEqual(await until(getTrackedTaps, (sent) => sent.includes('Logout')), expected);

    // The reload discards what is in memory. If the app had kept user data in its storage, it
    // would return here.
    await page.reload();
    await page.getByTestId('bottomBar-profile-false-btn').getByText('未登录').waitFor();
    const userFields = [
      'auth.authorization',
      'auth.accountId',
      'session.profile',
      'vxProfile.profile',
    ];
    assert.deepEqual(await Promise.all(userFields.map(state)), [null, null, null, null]);
    // Searches the cookies and the local storage of the browser for the names of both test users,
    // wherever they might be stored.
    assert.doesNotMatch(JSON.stringify(await context.storageState()), /海风|阿莲|alian/);
    // Another user signs in on the same phone and must see their own name, with nothing left from
    // the one before.
    await dispatch(createSignInAction(8));
    await app.openTab();
    await page.getByTestId('MeScreen-username-text').getByText('林远').waitFor();
  });
}

test('a link closes the sign-out confirmation', async () => {
  const app = await start();
  const { page, press, device, waitForScreen } = app;
  await signInWithSso(app);
  await press('系统设定');
  await press('退出');
  const confirmation = page.getByText('确定要退出？');
  // Wait until the confirmation has finished opening.
  await confirmation.click({ trial: true });
  await device('openLink', 'zabro://article?id=1002');
  await waitForScreen('ArticleDetail');
  // The article alone isn't enough, as the confirmation could still lie above it.
  await confirmation.waitFor({ state: 'detached' });
});

test('on older Android versions the user chooses the dark theme; the theme and the autoplay settings survive a restart', async () => {
  const { page, press, openTab } = await start({ version: '28' });
  // The state is part of the search, so finding a switch also proves whether it is on or off.
  const toggle = (name: string, isOn: boolean) =>
    page.getByRole('switch', { name, checked: isOn, exact: true });
  const getBackgroundColor = () =>
    page.evaluate(() => document.documentElement.style.backgroundColor);
  const light = await getBackgroundColor();
  await press('系统设定');
  await toggle('深色主题背景', false).tap();
  // Returns the first color that differs from the light one. It is kept to compare it with the
  // color after the restart.
  const dark = await until(getBackgroundColor, (color) => color !== light);
  await press('视频播放设定');
  // While autoplay is off, the Wi-Fi switch is off and disabled. Turning autoplay on also turns it
  // on, so the tap below switches it off, a combination that differs from the start in just one
  // setting.
  assert.equal(await toggle('只限于使用 Wi-Fi', false).isDisabled(), true);
  await toggle('允许自动播放视频', false).tap();
  await toggle('只限于使用 Wi-Fi', true).tap();

  await page.reload();
  // After the reload the app isn't on the Me tab, so the tab has to be opened again.
  await openTab();
  assert.equal(await getBackgroundColor(), dark);
  await press('系统设定');
  await toggle('深色主题背景', true).waitFor();
  await press('视频播放设定');
  await toggle('允许自动播放视频', true).waitFor();
  await toggle('只限于使用 Wi-Fi', false).waitFor();
});

test('on iOS the Me tab shows whether ads are personalized, also after the user has changed it in the system settings', async () => {
  const { page, device } = await start({ os: 'ios' });
  // The consent changes while the app is in the background, as it does when the user is in the
  // system settings. The app can notice it when it becomes active.
  const changeConsent = async (consent: 'undetermined' | 'denied') => {
    await device('setAppState', 'background');
    await device('setTrackingConsent', consent);
    await device('setAppState', 'active');
  };
  const row = page.getByTestId('me-screen-个性化的广告-row');
  await row.getByText('开启').waitFor();
  await row.tap();
  await changeConsent('denied');
  await row.getByText('关闭').waitFor();
  await row.tap();
  await changeConsent('undetermined');
  await row.tap();
  await row.getByText('开启').waitFor();
});

test('after a night in the background the Me tab shows the new date', async () => {
  const { page, device } = await start();
  // The old date has to be on the screen first. Otherwise the new one could come from the first
  // rendering instead of an update.
  await page.getByText('周').first().waitFor();
  await device('setAppState', 'background');
  // 4 May 2031 is a Sunday, so both the date and 周日 have to appear.
  await page.clock.setFixedTime(new Date('2031-05-04T08:00:00'));
  await device('setAppState', 'active');
  await page.getByText('2031-05-04').waitFor();
  await page.getByText('周日').waitFor();
});

test("the publisher's pages get the app's version and language, and seven taps on the version show the debug menu", async () => {
  const { page, device, press, waitForScreen, state } = await start();
  await press('关于我们');
  await waitForScreen('About');
  await press('使用条款及细则');
  await waitForScreen('WebView');
  const { search } = new URL(String(await state('navigation.currentRouteParams.url')));
  assert.equal(search, '?platform=app&appVersion=10000&os=android&language=zh-Hans');
  await device('back');
  const debugMenuButton = page.getByRole('button', { name: '侦错模式' });
  // Counts from 1 to 6, so the button must still be missing after six taps and appear with the
  // seventh.
  for (let tap = 1; tap < 7; tap++) await press('版本 1.0.0');
  assert.equal(await debugMenuButton.count(), 0);
  await press('版本 1.0.0');
  await debugMenuButton.waitFor();
  await device('back');
  await press('关于我们');
  await waitForScreen('About');
  // The unlocked menu doesn't outlast the screen: after leaving and reopening it, the button is
  // hidden again.
  assert.equal(await debugMenuButton.count(), 0);
});
