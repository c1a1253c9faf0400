/*
 * Runs whole sign-in and sign-out journeys in a browser, with the sandbox standing in for the
 * servers. Every test calls start, which opens the app and adds helpers to it. Tests then change
 * users mainly by dispatching actions, cause trouble through the sandbox or the device, and
 * compare the screen, the store and the requests that the sandbox recorded. The later tests guard
 * the border between users: what one person typed, bookmarked or sent must not show up under the
 * next one.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { isDeepStrictEqual } from 'node:util';
import { setUpBrowserTests, until } from './app.ts';
import { completeSignIn, createSignInAction } from './signIn.ts';
import { waitForValue } from './waitForValue.ts';

const { open, sandbox } = setUpBrowserTests();

const DAY = 24 * 3_600_000;

async function start() {
  const app = await open({ width: 360 });
  const { page, dispatch, state, waitForScreen } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  // The last match counts, because screens below the current one can still be in the page.
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last();
  return {
    ...app,
    button,
    /** Returns to the first tab, and opens a screen from there. */
    async openScreen(routeName: string, params?: object) {
      // Going to Main first gives each screen the same starting point, whichever one was open
      // before.
      await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Main' });
      await waitForScreen('Tabbar1');
      await dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
      await waitForScreen(routeName);
    },
    /** Enters a phone number and its verification code on the open screen. */
    async signInByPhone(number: string) {
      await page.getByRole('textbox', { name: '手机号码' }).fill(number);
      await button('继续').click();
      await page.getByRole('textbox', { name: '验证码' }).fill('123456');
      await button('登入').click();
    },
    async becomeMember(method: 'phone' | 'google', authId: string) {
      await dispatch({ type: 'LOGIN_REQUEST', method, authId });
      // Dispatching only starts the sign-in. The ticketing token in the store shows that it is
      // complete.
      await until(() => state('tokens.tokens.ticketing'), Boolean);
    },
  };
}
type App = Awaited<ReturnType<typeof start>>;

test('a member reaches the points on a new device whose clock is ahead, and again after the session has expired', async () => {
  const { page, device, waitForScreen, button, signInByPhone, openScreen } = await start();
  // The clock is moved before the reload, so that the app starts up with a time ten days ahead of
  // the real one.
  await page.clock.install({ time: Date.now() + 10 * DAY });
  await page.reload();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const waitForPoints = async () => {
    await waitForScreen('MyMembershipPoint');
    await page.getByText('2180 积分').waitFor();
  };
  await device('openLink', 'zabro://point');
  await completeSignIn(page);
  await page.getByText('-- 积分').waitFor();
  await button('绑定手机').click();
  await signInByPhone('91110001');
  await waitForPoints();

  // The fault applies to one request only, so the points can load again after the new sign-in.
  await sandbox.faults({
    service: 'CURRENCY_API',
    status: 401,
    body: { errors: [2001] },
    times: 1,
  });
  await openScreen('MyMembershipPoint');
  await page.getByText('登录逾时，请重新登录').waitFor();
  await button('手机号码登入').click();
  await signInByPhone('91110001');
  await waitForPoints();
  const otpRequests = await sandbox.requests('APP_API', 'member/member_request_otp');
  // Two entries mean one request for each signInByPhone call. Object(body) turns a missing body
  // into an empty object, so the check fails with a readable difference instead of throwing.
  assert.deepEqual(
    otpRequests.map(({ body }) => [
      Reflect.get(Object(body), 'action'),
      'user_token' in Object(body),
    ]),
    [
      ['authenticate', false],
      ['authenticate', false],
    ],
  );
});

const expireSession = { type: 'EXPIRE_SESSION' };

test('all member screens offer the same sign-in button to each kind of user, and open after the sign-in', async () => {
  const app = await start();
  const { page, dispatch, waitForScreen, button, openScreen, becomeMember } = app;
  // The states build on one another, so their order matters: first nobody is signed in, then there
  // is a sign-in without a member, then a phone member whose session expires. The last one signs
  // out before it starts over with Google.
  const userStates: [prepare: () => Promise<unknown>, buttonName: string, text?: string][] = [
    [async () => {}, '立即登记/登录'],
    [() => dispatch(createSignInAction()), '绑定手机'],
    [
      async () => {
        await becomeMember('phone', '+85291110001');
        await dispatch(expireSession);
      },
      '手机号码登入',
      '登录逾时，请重新登录',
    ],
    [
      async () => {
        await dispatch({ type: 'SIGN_OUT' });
        await becomeMember('google', 'google-1');
        await waitForScreen('NewMember');
        await dispatch(expireSession);
      },
      '立即登记/登录',
      '登录逾时，请重新登录',
    ],
  ];
  // MemberReferral has to stay last: the sign-in at the end of the test starts from the screen
  // that the loop leaves open.
  const screens = [
    'MyMembershipPoint',
    'NotificationCenter',
    'UserTimeBasedQrCode',
    'MyTicketOrdersScreen',
    'PayPointScreen',
    'CollectPointScreen',
    'ScannerScreen',
    'MemberReferral',
  ];
  for (const [prepare, buttonName, text] of userStates) {
    await prepare();
    for (const screen of screens) {
      await openScreen(screen);
      await button(buttonName).waitFor();
      if (text) await page.getByText(text).last().waitFor();
    }
  }
  // The member whose session has expired signs in with Google again.
  await button('立即登记/登录').click();
  await button('Google').click();
  await waitForScreen('MemberReferral');
  await button('立即推荐').waitFor();
});

/** Actions that send data of user 7 to the server. The test finds the requests by "77号", "777" or the amount 77. */
const otherRequests = [
  {
    type: 'UPDATE_MY_PROFILE_REQUEST',
    profileParams: { firstName: '77号', gender: 1, dateOfBirth: '' },
  },
  { type: 'UPDATE_PROFILE_REQUEST', profileParams: { first_name: '77号' } },
  { type: 'ADD_BOOKMARK_ARTICLES', bookmarkParams: [{ articleId: '777', articleUrl: '/777' }] },
  { type: 'PAY_POINT_REQUEST', toAccountToken: 'shop', amount: 77 },
];
const services = ['VX_PROFILE_API', 'APP_API', 'VXK_API', 'CURRENCY_API', 'COMMENT_API'];

/** Returns the user id in a request's token. The token is from the single sign-on or the member service. */
function getTokenOwner({ headers, body }: { headers: Record<string, string>; body: unknown }) {
  const { user_id, user_token } = Object(body);
  // The middle part of a dot-separated token holds the claims as base64url JSON. Without a token,
  // claims is empty, the parsed object is {} and the result is NaN, which equals no user id, so
  // such a request counts as foreign in the check below.
  const [, claims = ''] = String(headers.authorization ?? user_id ?? user_token).split('.');
  const { uId, memberId } = JSON.parse(Buffer.from(claims, 'base64url').toString() || '{}');
  return Number(uId ?? memberId);
}

const holdAll = (fault = {}) =>
  Promise.all(services.map((service) => sandbox.hold({ service, times: 2, ...fault })));
/**
 * Returns a function that takes the app, as the table below is built before any app has started.
 */
const setNetwork =
  (isConnected: boolean) =>
  ({ device }: App) =>
    device('setNetwork', { isConnected });

const COMMENT = '77路车几点来';
// Each row gives the title, whether the comment gets through, and how the trouble starts and ends.
// The comment is posted only when the servers are slow.
for (const [trouble, isPosted, startTrouble, endTrouble] of [
  // The servers accept the requests, but respond late.
  ['are slow', true, () => holdAll(), () => sandbox.release()],
  ['are down', false, () => holdAll({ status: 503 }), () => sandbox.release()],
  ['are unreachable', false, setNetwork(false), setNetwork(true)],
] as const) {
  test(`requests that user 7 made while the servers ${trouble} are never sent as user 8, and the comment is ${isPosted ? 'posted' : 'restored'} for user 7`, async () => {
    const app = await start();
    const { page, dispatch, state, openScreen, becomeMember } = app;
    const field = page.getByRole('textbox').last();
    const openCommentField = async () => {
      await page.getByTestId('articleDetail-actionBar-comment-button').last().tap();
      // Filling must wait for the focus: until the comment field is open, the last textbox could
      // be another one.
      await page.waitForFunction(() => document.activeElement instanceof HTMLTextAreaElement);
    };
    await dispatch(createSignInAction(7));
    await becomeMember('phone', '+85291110001');
    await openScreen('ArticleDetail', { articleId: '7001', isSingleArticle: true });
    await openCommentField();
    await field.fill(COMMENT);
    // User 7 is signed in and the comment is typed by now, so the trouble hits only the comment
    // and the requests after it.
    await startTrouble(app);
    await page.getByRole('button', { name: '发布', exact: true }).last().tap();
    for (const action of otherRequests) await dispatch(action);

    // User 7 loses both sign-ins while the requests are still stuck, and user 8 is signed in
    // before the trouble ends. Ending it earlier would let the requests finish as user 7, and the
    // test would prove nothing.
    await dispatch({ type: 'TOKEN_REJECTED', signIns: ['sso', 'member'] });
    await dispatch(createSignInAction(8));
    await endTrouble?.(app);
    await openCommentField();
    await waitForValue(field, '');
    await becomeMember('phone', '+85291110016');
    await until(
      () => state('vxProfile.profile.name'),
      (name) => name === '林远',
    );
    assert.equal(await state('session.profile.name'), '小满');
    assert.doesNotMatch(JSON.stringify(await state('bookmark')), /"777"/);
    const userRequests = (await sandbox.requests())
      .filter(({ service }) => services.includes(service))
      .filter(({ query, body }) =>
        // "77" alone could also be a part of a device ID.
        /77[号路]|"777"|"amount":"?77\b/.test(JSON.stringify([query, body])),
      );
    assert.deepEqual(
      userRequests.map(getTokenOwner).filter((userId) => userId !== 7 && userId !== 5001),
      [],
    );

    await dispatch({ type: 'SIGN_OUT' });
    await dispatch(createSignInAction(7));
    await openScreen('ArticleDetail', { articleId: '7001', isSingleArticle: true });
    await openCommentField();
    await waitForValue(field, isPosted ? '' : COMMENT);
    await until(
      async () => JSON.stringify(await state('comments.commentMap')).includes(COMMENT),
      (isInThread) => isInThread === isPosted,
    );
  });
}

test('after a sign-out, and after another user has signed in, nothing of the previous user is left', async () => {
  const { page, dispatch, state, openScreen, waitForScreen, becomeMember, button } = await start();
  const getUserData = async () => {
    // Searches the store and localStorage as one text, so a leftover is found in either. The
    // bookmark is looked up in its own slice, as article 7001 can also be present elsewhere.
    const stored = await page.evaluate(() => JSON.stringify([window.app.getState(), localStorage]));
    return {
      text: stored.includes(COMMENT),
      phoneNumber: stored.includes('91110001'),
      bookmark: JSON.stringify(await state('bookmark')).includes('"7001"'),
      points: await state('myMembershipPoint.balance'),
      amounts: await page.evaluate(() => localStorage.getItem('payPointHistory')),
      cookies: await sandbox.getCookies(),
    };
  };
  const waitForUserData = (expected: Awaited<ReturnType<typeof getUserData>>) =>
    until(getUserData, (found) => isDeepStrictEqual(found, expected));
  const cookies = { 'www.vornix.localhost': { id: '7' } };
  const nothing = {
    text: false,
    phoneNumber: false,
    bookmark: false,
    points: 0,
    amounts: null,
    cookies: {},
  };
  /** Dispatches an action, and restarts the app when these slices have been stored. */
  const dispatchAndRestart = async (action: { type: string }, ...slices: string[]) => {
    const readSlices = () =>
      page.evaluate((keys) => keys.map((key) => localStorage.getItem(`slice:${key}`)), slices);
    const before = await readSlices();
    await dispatch(action);
    // Reloading before the write would bring back the old data. Every listed slice must change, so
    // name only slices that the action alters; otherwise the wait can't succeed.
    await until(readSlices, (texts) => texts.every((text, at) => text !== before[at]));
    await page.reload();
    await page.getByTestId('bottomBar-home-true-btn').waitFor();
  };

  await dispatch(createSignInAction(7));
  await becomeMember('phone', '+85291110001');
  await openScreen('ArticleDetail', { articleId: '7001', isSingleArticle: true });
  await button('收藏').tap();
  await page.getByTestId('articleDetail-actionBar-comment-button').last().tap();
  await page.getByRole('textbox').last().fill(COMMENT);
  await openScreen('PayPointScreen');
  await page.getByRole('textbox', { name: '积分数额' }).pressSequentially('77');
  await button('确认').click();
  await waitForScreen('PayPointScannerScreen');
  await openScreen('MyMembershipPoint');
  await sandbox.setCookies(cookies);
  // Shows that all six kinds of data exist first; without this, the later checks for nothing could
  // pass on an empty app.
  await waitForUserData({
    text: true,
    phoneNumber: true,
    bookmark: true,
    points: 2180,
    amounts: '["77"]',
    cookies,
  });

  await dispatchAndRestart({ type: 'SIGN_OUT' }, 'session', 'drafts', 'auth');
  await waitForUserData(nothing);
  await dispatchAndRestart(createSignInAction(8), 'auth');
  await until(
    () => state('vxProfile.profile.name'),
    (name) => name === '林远',
  );
  // Compared once, after the profile of user 8 has arrived, so the new user's sign-in must not
  // bring back anything of user 7.
  assert.deepEqual(await getUserData(), nothing);
});
