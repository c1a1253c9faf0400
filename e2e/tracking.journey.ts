import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';

const { open, sandbox } = journey();

type Hits = { requests: { action_name?: string; e_a?: string }[] };
type Events = { events: { name: string; params: { screen_name?: string } }[] };

/** What the reader was seen doing: screens, and presses on the tabs. */
async function reports() {
  const piwik = (await sandbox.requests('PIWIK'))
    .flatMap(({ body }) => (body as Hits).requests)
    .map(({ action_name, e_a }) => action_name ?? e_a);
  const firebase = (await sandbox.requests('FIREBASE', 'analytics'))
    .flatMap(({ body }) => (body as Events).events)
    .map(({ name, params }) => params.screen_name ?? name);
  const isWanted = (name = '') => /^Tap|\?language=/.test(name);
  return { piwik: piwik.filter(isWanted), firebase: firebase.filter(isWanted) };
}

test('what the reader does offline is reported once, in order, also after a restart', async () => {
  const { page, device } = await open();
  const press = async (name: string) => {
    await page.getByTestId(`bottomBar-${name}-false-btn`).tap();
    await page.getByTestId(`bottomBar-${name}-true-btn`).waitFor();
  };
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await device('setNetwork', { isConnected: false, connectionType: 'none' });
  await press('issue');
  await press('profile');
  await device('setAppState', 'background');
  assert.deepEqual(await reports(), { piwik: [], firebase: [] });

  await page.reload();
  await press('issue');
  await device('setAppState', 'background');
  const offline = ['TapIssue', '专题?language=zh-Hans', 'TapMe'];
  const expected = [...offline, 'TapIssue', '专题?language=zh-Hans'];
  const sent = await until(reports, ({ piwik, firebase }) =>
    [piwik, firebase].every(({ length }) => length >= expected.length),
  );
  assert.deepEqual(sent, { piwik: expected, firebase: expected });
});

test('testers see over every screen what is tracked, for as long as they want to', async () => {
  const { page, dispatch } = await open();
  const show = (enable: boolean) => dispatch({ type: 'TOGGLE_DEBUG_DIALOG', enable });
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await show(true);
  await page.getByTestId('bottomBar-profile-false-btn').tap();
  const events = page.getByText('TabBar a: TapMe');
  await events.waitFor();
  await show(false);
  await events.waitFor({ state: 'detached' });
});
