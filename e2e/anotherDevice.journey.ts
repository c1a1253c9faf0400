/*
 * Opens the app under a host name that contains an IP address, then follows deep links to a screen
 * that requires sign-in and to a web page. The browser sends `localhost` names to a port where the
 * sandbox doesn't listen, so a leftover `localhost` URL makes a step time out.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setUpBrowserTests } from './app.ts';
import { completeSignIn } from './signIn.ts';

/** Simulates a phone, which can't reach the sandbox on `localhost`, but only by this machine's IP address. */
const { open } = setUpBrowserTests(
  '--host-resolver-rules=MAP *.nip.io 127.0.0.1, MAP *.localhost 127.0.0.1:1',
);

test("a phone that opens the app by this machine's IP address can also load the sign-in and web pages", async () => {
  const { page, device, waitForScreen } = await open();
  await page.goto(page.url().replace('localhost', '10.0.0.7.nip.io'));
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  await device('openLink', 'zabro://point');
  await completeSignIn(page);
  await waitForScreen('MyMembershipPoint');

  const { port } = new URL(page.url());
  const tides = `http://www.vornix.10.0.0.7.nip.io:${port}/tides`;
  await device('openLink', `zabro://webview?url=${tides}`);
  const inPage = page.frameLocator('iframe[title^=嵌入]');
  await inPage.getByRole('link', { name: '北岸骑行俱乐部' }).click();
  await inPage.getByText('写信给领队').waitFor();
  // A link from one site to another must also keep the IP-based host name.
  assert.equal(new URL(page.frames().at(-1)?.url() ?? '').hostname, 'northshore.10.0.0.7.nip.io');
});
