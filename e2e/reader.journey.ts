/*
 * Follows readers through two accounts, the single sign-on and the member service, and checks what
 * each screen offers them and whose data goes where. `start` opens the app and adds helpers that
 * navigate, fill in the phone screens and log a member in. The first two tests look at readers
 * with no membership, a new one or an expired session. The last runs three times and swaps the
 * reader while requests are still under way, then inspects the token of each request.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { journey, until } from './app.ts';
import { completeSignIn, signInAction } from './signIn.ts';

const { open, sandbox } = journey();

const DAY = 24 * 3_600_000;

async function start() {
  const app = await open({ width: 360 });
  const { page, dispatch, state, waitForScreen } = app;
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  // Several open screens can contain the same button, so the last one in the page is taken.
  const button = (name: string) => page.getByRole('button', { name, exact: true }).last();
  return {
    ...app,
    button,
    /** From the first tab. */
    async go(routeName: string, params?: object) {
      // Returns to the first tab before each screen, so that every visit starts from the same
      // place, even if the screen is already open.
      await dispatch({ type: 'Navigation/NAVIGATE', routeName: 'Main' });
      await waitForScreen('Tabbar1');
      await dispatch({ type: 'Navigation/NAVIGATE', routeName, params });
      await waitForScreen(routeName);
    },
    /** On the phone screen, whoever has opened it. */
    async signInByPhone(number: string) {
      await page.getByRole('textbox', { name: '手机号码' }).fill(number);
      await button('继续').click();
      await page.getByRole('textbox', { name: '验证码' }).fill('123456');
      await button('登入').click();
    },
    async becomeMember(method: 'phone' | 'google', authId: string) {
      await dispatch({ type: 'LOGIN_REQUEST', method, authId });
      // The dispatch only starts the login. A token left by another member would end this wait at
      // once, so sign out before changing members.
      await until(() => state('tokens.tokens.ticketing'), Boolean);
    },
  };
}
type App = Awaited<ReturnType<typeof start>>;

test('91110001 comes to her points on a new phone, and again after weeks, though its clock is ahead', async () => {
  const { page, device, waitForScreen, button, signInByPhone, go } = await start();
  // The fake clock needs a reload, so that the app runs with it from its start. It is 10 ×
  // 86,400,000 ms ahead of the sandbox.
  await page.clock.install({ time: Date.now() + 10 * DAY });
  await page.reload();
  await page.getByTestId('bottomBar-home-true-btn').waitFor();
  const hasPoints = async () => {
    await waitForScreen('MyMembershipPoint');
    await page.getByText('2180 积分').waitFor();
  };
  await device('openLink', 'zabro://point');
  await completeSignIn(page);
  // The reader is known to the single sign-on by now but is no member yet, so there is no balance
  // to show.
  await page.getByText('-- 积分').waitFor();
  await button('绑定手机').click();
  await signInByPhone('91110001');
  await hasPoints();

  // Fails a single request, as an expired session would. The requests after the new login succeed.
  await sandbox.faults({
    service: 'CURRENCY_API',
    status: 401,
    body: { errors: [2001] },
    times: 1,
  });
  await go('MyMembershipPoint');
  await page.getByText('登录逾时，请重新登录').waitFor();
  await button('手机号码登入').click();
  await signInByPhone('91110001');
  await hasPoints();
  const asked = await sandbox.requests('APP_API', 'member/member_request_otp');
  // Both codes were requested to log in, and neither request carried a member's token, not even
  // the expired one.
  assert.deepEqual(
    asked.map(({ body }) => [Reflect.get(Object(body), 'action'), 'user_token' in Object(body)]),
    [
      ['authenticate', false],
      ['authenticate', false],
    ],
  );
});

const expireSession = { type: 'EXPIRE_SESSION' };

test('whatever needs a member offers each reader the same, and a member everything', async () => {
  const app = await start();
  const { page, dispatch, waitForScreen, button, go, becomeMember } = app;
  // Each row starts from where the previous one ended, so their order matters: a guest, a reader
  // with the single sign-on only, then two members whose session has expired. Those two differ in
  // how they logged in, and so does the button that they are offered.
  const standings: [become: () => Promise<unknown>, offer: string, text?: string][] = [
    [async () => {}, '立即登记/登录'],
    [() => dispatch(signInAction()), '绑定手机'],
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
        // This login leads to the screen for new members. The session may expire only after that,
        // or the navigation would get in the way of the loop below.
        await waitForScreen('NewMember');
        await dispatch(expireSession);
      },
      '立即登记/登录',
      '登录逾时，请重新登录',
    ],
  ];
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
  for (const [become, offer, text] of standings) {
    await become();
    for (const screen of screens) {
      await go(screen);
      await button(offer).waitFor();
      if (text) await page.getByText(text).last().waitFor();
    }
  }
  // He shows himself as he did before.
  await button('立即登记/登录').click();
  await button('Google').click();
  // The last screen of the loop is still open, and the reader must come back to it after the
  // login.
  await waitForScreen('MemberReferral');
  await button('立即推荐').waitFor();
});

/** What 7 wants done besides his comment. Each is known by its "77"; a phone's own id may end so, too. */
const deeds = [
  {
    type: 'UPDATE_MY_PROFILE_REQUEST',
    profileParams: { firstName: '77号', gender: 1, dateOfBirth: '' },
  },
  { type: 'UPDATE_PROFILE_REQUEST', profileParams: { first_name: '77号' } },
  { type: 'ADD_BOOKMARK_ARTICLES', bookmarkParams: [{ articleId: '777', articleUrl: '/777' }] },
  { type: 'PAY_POINT_REQUEST', toAccountToken: 'shop', amount: 77 },
];
/**
 * The services that are held up, and the only ones whose requests are searched for traces of 7.
 */
const asked = ['VX_PROFILE_API', 'APP_API', 'VXK_API', 'CURRENCY_API', 'COMMENT_API'];

/** Whose token a request carries: his number at the single sign-on or at the member service. */
function bearerOf({ headers, body }: { headers: Record<string, string>; body: unknown }) {
  // The token is in the header or in one of two fields of the body, depending on the service.
  const { user_id, user_token } = Object(body);
  const [, claims = ''] = String(headers.authorization ?? user_id ?? user_token).split('.');
  const { uId, memberId } = JSON.parse(Buffer.from(claims, 'base64url').toString() || '{}');
  // Without a token this is NaN, which equals neither 7 nor 5001. A request that carries the deeds
  // of 7 anonymously therefore fails the test as well.
  return Number(uId ?? memberId);
}

const holdAll = (fault = {}) =>
  Promise.all(asked.map((service) => sandbox.hold({ service, times: 2, ...fault })));
/**
 * Returns a function of the app, since the table below is built before any app is open.
 */
const setNetwork =
  (isConnected: boolean) =>
  ({ device }: App) =>
    device('setNetwork', { isConnected });

/**
 * Contains 77路, by which the search below recognizes the comment.
 */
const WORDS = '77路车几点来';
// `waiting` is the text that 7 must find in the field on his return. It is empty if the comment
// arrived after all.
for (const [trouble, waiting, begin, end] of [
  // The services accept the requests after all.
  ['are slow', '', () => holdAll(), () => sandbox.release()],
  ['are down', WORDS, () => holdAll({ status: 503 }), () => sandbox.release()],
  ['are out of reach', WORDS, setNetwork(false), setNetwork(true)],
] as const) {
  test(`what 7 leaves under way while the services ${trouble} never reaches 8, and what has not arrived waits for him`, async () => {
    const app = await start();
    const { page, dispatch, state, go, becomeMember } = app;
    const field = page.getByRole('textbox').last();
    const write = async () => {
      await page.getByTestId('articleDetail-actionBar-comment-button').last().tap();
      // Waits for the focus, so that `field`, the last text box, is the one for comments.
      await page.waitForFunction(() => document.activeElement instanceof HTMLTextAreaElement);
    };
    await dispatch(signInAction(7));
    await becomeMember('phone', '+85291110001');
    await go('ArticleDetail', { articleId: '7001', isSingleArticle: true });
    await write();
    await field.fill(WORDS);
    // The trouble begins after the words are typed and before they are sent, so the comment and
    // all deeds run into it.
    await begin(app);
    await page.getByRole('button', { name: '发布', exact: true }).last().tap();
    for (const deed of deeds) await dispatch(deed);

    await dispatch({ type: 'SIGN_OUT' });
    await dispatch(signInAction(8));
    // Ends the trouble only now that 8 is signed in. Requests that were held or are repeated thus
    // arrive in his time, when a wrong token would be easiest to pick up.
    await end?.(app);
    await write();
    assert.equal(await field.inputValue(), '');
    await becomeMember('phone', '+85291110016');
    // Waits until the profile of 8 has loaded. A late answer to 7 must not have replaced it with
    // 77号.
    await until(
      () => state('vxProfile.profile.name'),
      (name) => name === '林远',
    );
    assert.equal(await state('session.profile.name'), '小满');
    assert.doesNotMatch(JSON.stringify(await state('bookmark')), /"777"/);
    const his = (await sandbox.requests())
      .filter(({ service }) => asked.includes(service))
      .filter(({ query, body }) =>
        /77[号路]|"777"|"amount":"?77\b/.test(JSON.stringify([query, body])),
      );
    assert.deepEqual(
      his.map(bearerOf).filter((bearer) => bearer !== 7 && bearer !== 5001),
      [],
    );

    await dispatch({ type: 'SIGN_OUT' });
    await dispatch(signInAction(7));
    await go('ArticleDetail', { articleId: '7001', isSingleArticle: true });
    await write();
    const thread = async () => JSON.stringify(await state('comments.commentMap'));
    await until(
      async () => [await field.inputValue(), (await thread()).includes(WORDS)],
      ([words, hasArrived]) => words === waiting && hasArrived === !waiting,
    );
  });
}
