/*
 * Edits a member's profile on its screen and compares what the server receives with what the app
 * then shows. Every test starts with `openProfile`, which signs in, opens the screen and adds
 * helpers that find a row and count the saved changes. Some tests make the sandbox fail on
 * purpose, to see which data survives and when the member is signed out.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests, until } from './app.ts';
import { waitForValue } from './waitForValue.ts';

const { open, sandbox } = setUpBrowserTests();

/**
 * The middle of the three parts holds `{"uId":7}` in Base64.
 */
const member = { authorization: `h.${btoa(JSON.stringify({ uId: 7 }))}.s`, refreshToken: 'r' };

/**
 * Returns once the row with the name is there, so that tests don't start before the profile has
 * loaded.
 */
async function openProfile(phone = {}) {
  const app = await open(phone);
  await app.page.getByTestId('bottomBar-home-true-btn').waitFor();
  await app.dispatch({ type: 'AUTH_LOG_IN', authResp: member });
  await app.dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Profile' });
  // The button's name includes the value, so waiting for a row also waits until the app shows that
  // value.
  const row = (label: string, value: string) =>
    app.page.getByRole('button', { name: `${label} ${value}`, exact: true });
  await row('个人昵称', '海风').waitFor();
  // Counts all updates since the sandbox was last reset. Polling ends at `count` or more, and the
  // assertion then rejects a surplus, so a change sent twice fails instead of passing unnoticed.
  const waitForChanges = async (count: number) => {
    const sent = await until(
      () => sandbox.requests('VX_PROFILE_API', 'vornix/update'),
      ({ length }) => length >= count,
    );
    assert.equal(sent.length, count);
    return sent.at(-1)?.body;
  };
  return { ...app, row, waitForChanges };
}

test('a chosen gender is saved together with the name, and the screen closes', async () => {
  const { page, row, waitForChanges } = await openProfile();
  await row('性别', '未知').click();
  await page.getByRole('button', { name: '女', exact: true }).click();
  await row('性别', '女').waitFor();
  const dateOfBirth = '1990-04-17 00:00:00';
  // The name and the date of birth go along unchanged, and 女 is sent as '2'.
  assert.deepEqual(await waitForChanges(1), { firstName: '海风', gender: '2', dateOfBirth });
});

test("a nickname has 32 characters at most, and stays in the field if it can't be saved", async () => {
  const { page, row, waitForChanges } = await openProfile();
  await row('个人昵称', '海风').click();
  const field = page.getByRole('textbox', { name: '暱称' });
  const doneButton = page.getByRole('button', { name: '完成' });
  await page.getByRole('button', { name: '清除' }).click();
  await until(() => doneButton.isDisabled(), Boolean);
  // Typed key by key, 33 characters reach the field one after the other, and the last one must be
  // dropped.
  await field.pressSequentially('潮'.repeat(33));
  const name = '潮'.repeat(32);
  await waitForValue(field, name);

  // A failing save sends six requests in all. Six faults therefore outlast one tap on the button,
  // and the next tap succeeds.
  await sandbox.faults({ service: 'VX_PROFILE_API', path: 'vornix/update', status: 500, times: 6 });
  await doneButton.click();
  await page.getByText('SERVER_ERROR').last().waitFor();
  assert.deepEqual(await waitForChanges(6), {
    firstName: name,
    dateOfBirth: '1990-04-17 00:00:00',
  });
  await waitForValue(field, name);
  await doneButton.click();
  await row('个人昵称', name).waitFor();
});

test('the date of birth is chosen in a dialog on Android, and on the screen on iOS', async () => {
  for (const os of ['android', 'ios'] as const) {
    // Clears the recorded updates of the previous round. Otherwise `waitForChanges(1)` would count
    // two on iOS.
    await sandbox.reset();
    const { page, row, waitForChanges } = await openProfile({ os });
    await row('出生日期', '1990-04-17').click();
    await page.getByRole('button', { name: '1991年' }).click();
    await page.getByRole('button', { name: os === 'ios' ? '完成' : '确定' }).click();
    await row('出生日期', '1991-04-17').waitFor();
    assert.deepEqual(await waitForChanges(1), {
      firstName: '海风',
      dateOfBirth: '1991-04-17 00:00:00',
    });
  }
});

test('a link closes the date of birth dialog, which reopens when the user returns', async () => {
  const { page, row, device, waitForScreen } = await openProfile();
  const confirm = page.getByRole('button', { name: '确定' });
  await row('出生日期', '1990-04-17').click();
  await confirm.waitFor();
  // The date is not confirmed yet when the link opens another screen.
  await device('openLink', 'zabro://issue?id=7');
  await waitForScreen('IssueDetail');
  await confirm.waitFor({ state: 'detached' });
  await device('back');
  await confirm.waitFor();
});

test('an avatar must be smaller than 5 MB', async () => {
  const { page, state } = await openProfile();
  const chooseImage = async (size: number) => {
    // Starts to listen before the click, because the event could otherwise fire unheard.
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: '更换头像' }).click();
    const buffer = Buffer.alloc(size);
    await (await chooser).setFiles({ name: 'me.at.sea.png', mimeType: 'image/png', buffer });
  };
  // 5 × 1024 × 1024 = 5,242,880 bytes is just too large; one byte less is accepted.
  await chooseImage(5_242_880);
  await until(
    () => state('vxProfile.error'),
    (hasError) => hasError === true,
  );
  await chooseImage(5_242_879);
  await until(
    () => state('vxProfile.profile.avatar'),
    (avatar) => String(avatar).includes('avatars'),
  );
  const sent = await sandbox.requests('VX_PROFILE_API', 'vornix/uploadavatar');
  // The single upload proves that the larger image was never sent. The file is also renamed:
  // nothing of `me.at.sea` remains.
  const image = { name: 'android.png', type: 'image/png', size: 5_242_879 };
  assert.deepEqual(
    sent.map(({ body }) => body),
    [{ image }],
  );
});

test('the profile stays if its server fails; a rejected token signs the member out', async () => {
  const { row, dispatch, state } = await openProfile();
  const getRequests = () => sandbox.requests('VX_PROFILE_API', 'vornix/profile');
  // Opening the screen may already have loaded the profile, so only the increase is checked.
  const before = (await getRequests()).length;
  await sandbox.faults({ service: 'VX_PROFILE_API', status: 500, times: 6 });
  await dispatch({ type: 'GET_PROFILE_REQUEST' });
  await until(
    () => state('vxProfile.fetching'),
    (isFetching) => isFetching === false,
  );
  assert.equal((await getRequests()).length, before + 6);
  await row('个人昵称', '海风').waitFor();

  // This fault sets no error status. The `fail` in the body is what makes the app drop the token
  // and the profile.
  await sandbox.faults({ service: 'VX_PROFILE_API', body: { code: 200, msg: 'fail' } });
  await dispatch({ type: 'GET_PROFILE_REQUEST' });
  await until(
    () => state('auth.authorization'),
    (token) => token === null,
  );
  assert.equal(await state('vxProfile.profile'), null);
});
