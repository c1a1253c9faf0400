/*
 * Runs the member session sagas inside a real app store against a fake server, and checks what the
 * user would notice: requests, navigation, alerts, toasts and stored session state. A test usually
 * starts an app, queues server responses, puts a screen into the navigation state and then
 * dispatches a request action. `app.run` is awaited when the sagas can finish. A test that needs
 * something to happen during a request keeps the promise, or uses `dispatchAndFlush`, and acts
 * before the response is handled. Queued responses are used up in request order, so their order
 * must match the calls that the sagas make.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { createFakeServer, createJwt, oneHourFromNow } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { TokenActions } from '@/Backend/TokenRedux';
import { components } from '@/Components/feature';
import { back, navigate } from '@/Navigation/actions';
import { navigation } from '@/Navigation/feature';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import type { RouteName } from '@/Navigation/RouteParams';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { showAlert } from '@/Platform/Dialogs/alert';
import { pickSlices, startApp } from '@/Store/startApp';
import { account } from '../feature';
import { AuthActions } from '../Sso/AuthRedux';
import { SessionActions } from './SessionRedux';
import { handleLoginMethodConversionToGTM } from './SessionUtils';

// Jest hoists these mocks above the imports, so modules that read `os` while they load already see
// Android.
jest.mock('@/Platform/os', () => ({ os: 'android' }));
jest.mock('@/Platform/Dialogs/alert', () => ({ showAlert: jest.fn() }));

/**
 * Every call builds another app. Storage is cleared between tests but not between two calls within
 * one test, so a second call acts as a restart.
 */
const start = () => startApp(account, backend, pickSlices(components, navigation));
type App = Awaited<ReturnType<typeof start>>;

/**
 * The server sends `account_id` as a number, while the store keeps a string: 77 here is compared
 * with '77' below.
 */
const member = {
  user_jwt: createJwt({ exp: oneHourFromNow }),
  user_token: 'legacy',
  account_id: 77,
  name: '阿莲',
  is_new_account: false,
};
/**
 * Fields of `profile` override those of `member`. For example, `success({ account_id: 88 })` is a
 * login of a different member with the same name and token.
 */
const success = (profile: object) => ({
  body: { meta: { code: 200 }, response: { profile: { ...member, ...profile } } },
});
/**
 * Without arguments the list of error codes is empty, so the request fails without a specific
 * reason.
 */
const rejected = (...error_codes: number[]) => ({ body: { meta: { code: 400, error_codes } } });
const tokens = { body: { items: { ticketing: { token: 'ticket' } } } };

/** Mocks the member API. The server sends these responses in order and repeats the last one. */
function mockMemberApi(...responses: object[]) {
  return createFakeServer(({ service }) => {
    // Token requests are answered here and take nothing from the queue, so tests list only the
    // responses of the member API.
    if (service !== 'APP_API') return service === 'AUTH_API' ? tokens : { status: 404 };
    // With the responses a and b, three requests get a, b and b. The array is changed in place, so
    // a second round of the same scenario needs a new mock.
    return (responses.length > 1 ? responses.shift() : responses[0]) ?? {};
  });
}

/** Opens a screen, in the sign-in sheet or in the main stack. */
function openScreen({ run, getState }: App, name: RouteName, params: object, isOnSheet = false) {
  // The key depends on the name alone, so opening `VerifyPhoneNumber` twice counts as returning to
  // the same screen. The new route list holds just `entry` and perhaps `sheet`, so opening a
  // different screen also closes a `VerifyPhoneNumber` that a push had covered.
  const { navigation } = getState();
  return run(
    NavigationActions.navigationChanged({
      ...navigation,
      routes: [
        { key: 'entry', routeName: 'BindPhoneNumber' },
        ...(isOnSheet ? [{ key: 'sheet', routeName: 'Auth' }] : []),
      ],
      currentRouteKey: `key of ${name}`,
      currentRouteName: name,
      currentRouteParams: params,
    }),
  );
}

/** Simulates a user who opens a push notification while `VerifyPhoneNumber` is open. */
const openPush = ({ run, getState }: App) =>
  run(
    NavigationActions.navigationChanged({
      ...getState().navigation,
      routes: [
        { key: 'entry', routeName: 'BindPhoneNumber' },
        { key: 'key of VerifyPhoneNumber', routeName: 'VerifyPhoneNumber' },
      ],
      currentRouteKey: 'article',
      currentRouteName: 'ArticleDetail',
    }),
  );

/** Returns the dispatched navigation and success actions, in order. */
const getNavigationActions = ({ actions }: App) =>
  actions.filter(({ type }) => ['NEXT', back.type, navigate.type].includes(type));

beforeEach(async () => {
  // The session is persisted, so a member left in storage would be signed in again in the next
  // test.
  await AsyncStorage.clear();
  // The mock is shared by all tests here. Old calls would break the checks of `lastCall` and
  // `not.toHaveBeenCalled`.
  jest.mocked(showAlert).mockClear();
});

/**
 * Gives undefined if no toast is showing, which the merge test uses to expect none.
 */
const toast = ({ getState }: App) => getState().toastr.currentMessage.message?.title;
const { loginRequest, verifyPhoneOtpRequest, updateProfileRequest } = SessionActions;

test('a login fetches the service tokens, closes the sheet and runs the success action', async () => {
  const app = await start();
  const server = mockMemberApi(success({}));
  await openScreen(app, 'Login', { successAction: { type: 'NEXT' } }, true);
  await app.run(loginRequest('email', 'a@b.c', 'secret'));
  await app.waitForAction({ type: 'NEXT' });
  // The whole sheet is closed by its own key before the success action runs. The order matters:
  // `NEXT` may open a screen that must not land inside the sheet.
  expect(getNavigationActions(app)).toEqual([back('sheet'), { type: 'NEXT' }]);
  expect(server.requests.map(({ path }) => path)).toEqual([
    'member/member_login.json',
    'auth/generateTokens',
  ]);
  expect(app.getState().ui.app.isActivityIndicatorShown).toBe(false);
  expect(browserDevice.getPushTags()).toEqual({ accountId: '77' });
});

test('retries setting a default name for a new member, then opens the name screen', async () => {
  // The retries are 3000 ms apart, so the test moves the clock itself instead of waiting.
  jest.useFakeTimers();
  const app = await start();
  // The first response answers the code verification and the rejections answer the attempts to set
  // a name. The last rejection repeats, so four of them are enough for five attempts.
  const server = mockMemberApi(
    success({ is_new_account: true }),
    rejected(),
    rejected(),
    rejected(),
    rejected(),
  );
  const params = { isAuthenticateAction: true, successAction: { type: 'NEXT' } };
  await openScreen(app, 'LoginVerifyPhoneNumber', params, true);
  await app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
  // No navigation may have happened before any of the five steps, the last of which begins at
  // 12,000 ms. The name screen may open once 15,000 ms have passed. `app.run()` lets the sagas
  // continue after the timers have fired.
  for (let attempt = 0; attempt < 5; attempt++) {
    expect(getNavigationActions(app)).toEqual([]);
    jest.advanceTimersByTime(3000);
    await app.run();
  }
  jest.useRealTimers();
  // The sheet stays open because the name screen belongs to the sign-in. `NEXT` has not run yet:
  // it travels along in `params` for `NewMember` to use later.
  expect(getNavigationActions(app)).toEqual([navigate('NewMember', params)]);
  const names = server.requests.filter(({ path }) => path === 'member/member_update_profile');
  expect(names).toHaveLength(5);
  expect(names[0]?.body).toMatchObject({ first_name: expect.stringMatching(/^用户_\d{7,8}$/) });
});

test('without a sheet, closes the sign-in screens before the name screen opens', async () => {
  const app = await start();
  // `entry` is the key of the first route in `openScreen`, so going back to it closes each sign-in
  // screen above it.
  const params = { isAuthenticateAction: true, backScreenKey: 'entry' };
  mockMemberApi(success({ is_new_account: true }));
  await openScreen(app, 'VerifyPhoneNumber', params);
  await app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
  expect(getNavigationActions(app)).toEqual([back('entry'), navigate('NewMember', params)]);
});

test('ignores the response to a code request if the user has left the screen', async () => {
  const app = await start();
  mockMemberApi(rejected(40013));
  // Not awaited, so that `resetOtp` is dispatched while the request is still running. Without that
  // reset, the rejection would set an error status instead of leaving `idle`.
  const requesting = app.run(SessionActions.requestPhoneOtpRequest('bind', '+85291110001', '1'));
  await app.run(SessionActions.resetOtp());
  await requesting;
  expect(app.getState().session.otp.phone.status).toBe('idle');
});

test('binding a phone number closes the binding screens', async () => {
  const app = await start();
  // Without `isAuthenticateAction` the saga skips `redirectUser` and continues with the screen's
  // own `afterSignIn`.
  const params = { backScreenKey: 'entry', successAction: { type: 'NEXT' } };
  mockMemberApi(success({}));
  await openScreen(app, 'VerifyPhoneNumber', params);
  await app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
  await app.waitForAction({ type: 'NEXT' });
  expect(getNavigationActions(app)).toEqual([back('entry'), { type: 'NEXT' }]);
});

const binding = { backScreenKey: 'entry' };
const signIn = { ...binding, isAuthenticateAction: true };

// Each row holds a title, the screen's params, extra profile fields in the response, a step to run
// while the push is in front, and the navigation expected once the screen has focus again.
test.each([
  ['after a binding', binding, {}, null, [back('entry')]],
  ['after a sign-in', signIn, {}, null, [back('entry')]],
  [
    'for a new member',
    signIn,
    { is_new_account: true },
    null,
    [back('entry'), navigate('NewMember', signIn)],
  ],
  ['but not if the screen was closed', signIn, {}, (app: App) => openScreen(app, 'Search', {}), []],
  ['but not after a sign-out', binding, {}, (app: App) => app.run(SessionActions.logout()), []],
])(
  'if a push covers the screen when the code is accepted, navigates when it is focused again: %s',
  async (_, params, profile, meanwhile, expected) => {
    const app = await start();
    mockMemberApi(success(profile));
    await openScreen(app, 'VerifyPhoneNumber', params);
    const verifying = app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
    // Dispatched before the verification is awaited, so the push is already in front when the code
    // is accepted. `VerifyPhoneNumber` stays in the route list, so it counts as covered, not
    // closed.
    void openPush(app);
    await verifying;
    // The store is updated at once. Just the navigation waits for focus.
    expect(app.getState().session.otp.phone.status).toBe('validateSuccess');
    await meanwhile?.(app);
    expect(getNavigationActions(app)).toEqual([]);
    // Opens a screen with the same key as before. In the last two rows this must have no effect,
    // because the wait ended when the screen was closed or the member signed out.
    await openScreen(app, 'VerifyPhoneNumber', params);
    expect(getNavigationActions(app)).toEqual(expected);
  },
);

// 30016 is a merge error: it gets a status of its own and no alert, so the expected message is
// undefined.
test.each([
  [30003, '手机验证码不正确或已被使用', 'validateError'],
  [52001, '此手机号码已被使用', 'validateError'],
  [30016, undefined, 'mergeError'],
])('the error code %d of a phone verification shows "%s"', async (code, message, status) => {
  const app = await start();
  mockMemberApi(rejected(code));
  await app.run(verifyPhoneOtpRequest('+85291110001', '000000'));
  // `lastCall` is undefined if no alert was shown, which is how the row for 30016 passes.
  expect(jest.mocked(showAlert).mock.lastCall?.[0].message).toBe(message);
  expect(app.getState().session.otp.phone).toMatchObject({ status, errorCode: code });
});

// The third column is the number of requests. A 504 is not retried, because the code may be on its
// way and a retry could send a second one. A 500 is retried five times, which makes six requests.
test.each([
  ['may have been sent after a timeout', { status: 504 }, 1, 'sent'],
  ['was not sent after a server error', { status: 500 }, 6, 'requestError'],
])('a requested code %s', async (_, response, requests, status) => {
  const app = await start();
  const server = mockMemberApi(response);
  await app.run(SessionActions.requestPhoneOtpRequest('bind', '+85291110001', '1'));
  expect(server.requests).toHaveLength(requests);
  expect(app.getState().session.otp.phone).toMatchObject({
    status,
    isOutcomeUnknown: requests === 1,
  });
});

test.each([
  ['sent', {}, 'idle', '重设密码连结已发送，请查看你的电邮'],
  ['rejected', { status: 503 }, 'passwordError', '发生错误，请重试'],
])(
  'a password link that is %s does not change the covered screen with the address field',
  async (_, response, status, text) => {
    const app = await start();
    // The second row keeps the successful body and changes the HTTP status to 503, so the status
    // alone makes the request fail.
    mockMemberApi({ ...success({}), ...response });
    await app.run(SessionActions.requestEmailOtpRequest('forget_password', 'a@b.c'));
    // `idle` after a success is intended: `sent` would make the covered email screen report a
    // verification link.
    expect(app.getState().session.otp.email.status).toBe(status);
    expect(toast(app)).toBe(text);
  },
);

const memberWithPhone = (verified: boolean) => {
  // The number is split as in a profile: 852 and 91110001 together match '+85291110001' in the
  // requests.
  const login = { method: 'phone', verified, country_code: '852', national_number: '91110001' };
  return { body: { meta: { code: 200 }, response: { ...member, logins: [login] } } };
};

// After a timeout the member's profile decides. A verified number proves that the code was
// accepted. An unverified number, or a guest without a profile, leaves the result uncertain.
test.each([
  ['a member whose profile has the number', 'bind', memberWithPhone(true), 'validateSuccess'],
  ['a member who has merged two accounts', 'merge', memberWithPhone(true), 'mergeSuccess'],
  ['a member whose number is not verified', 'verify', memberWithPhone(false), 'validateUncertain'],
  ['a guest', 'authenticate', null, 'validateUncertain'],
] as const)(
  'handles a missing response to a phone verification for %s',
  async (_, action, profile, status) => {
    const app = await start();
    if (profile) await app.run(SessionActions.loginSuccess(member));
    // In order, these answer the request for a code, the verification, the profile lookup if a
    // member is signed in, and a second verification.
    const server = mockMemberApi(
      {},
      { status: 504 },
      ...(profile ? [profile] : []),
      rejected(30003),
    );
    await app.run(SessionActions.requestPhoneOtpRequest(action, '+85291110001'));
    const send = () => app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
    await send();
    const sent = server.requests.filter(({ path }) => path === 'member/member_verify_otp');
    // A verification that timed out is not repeated automatically. The app looks at the profile
    // instead.
    expect(sent).toHaveLength(1);
    expect(app.getState().session.otp.phone.status).toBe(status);
    // The other rows are settled by now. Only an uncertain result leaves the user a reason to send
    // the same code again.
    if (status !== 'validateUncertain') return;
    // The server has accepted this code on the first attempt, so the app must not report the code as wrong.
    await send();
    expect(app.getState().session.otp.phone.status).toBe(status);
    expect(showAlert).not.toHaveBeenCalled();
  },
);

test('a code that is rejected on an automatic retry is not reported as wrong', async () => {
  const app = await start();
  await app.run(SessionActions.loginSuccess(member));
  // The code request succeeds, the first verification fails with 500, and its retry is rejected
  // with 30003, as if the code were already used. The profile then has the verified number, so the
  // result is `mergeSuccess`.
  mockMemberApi({}, { status: 500 }, rejected(30003), memberWithPhone(true));
  await app.run(SessionActions.requestPhoneOtpRequest('merge', '+85291110001'));
  await app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
  expect(app.getState().session.otp.phone.status).toBe('mergeSuccess');
  expect(showAlert).not.toHaveBeenCalled();
});

test.each([
  ['successful', success({ action: 'merge' }), '恭喜你！你已成功合併帐户。'],
  [
    'rejected',
    rejected(30015),
    '你输入的电话号码已绑定于另一个帐户，所以无法进行合併，请输入你的其他电话号码。',
  ],
  ['without a response', { status: 504 }, '没有收到回应，可能已经送达'],
])('a merge that is %s shows a toast if its screen was closed', async (_, response, text) => {
  const app = await start();
  // Does what closing the screen does: it resets the code state and replaces the routes, so
  // `VerifyPhoneNumber` is no longer among them.
  const close = (one: App) =>
    Promise.all([one.run(SessionActions.resetOtp()), openScreen(one, 'Profile', {})]);
  // `openPush` has to come first, because both rounds share one app and a toast from `close` could
  // still be showing when the other round expects none.
  for (const leaveScreen of [openPush, close]) {
    // The previous round has used up the answer to the code request, so each round needs a new
    // queue.
    mockMemberApi({}, response);
    await openScreen(app, 'VerifyPhoneNumber', {});
    await app.run(SessionActions.requestPhoneOtpRequest('merge', '+85291110001'));
    const verifying = app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
    void leaveScreen(app);
    await verifying;
    // `openPush` only covers `VerifyPhoneNumber`, which then shows the result itself. Expect no toast.
    expect(toast(app)).toBe(leaveScreen === openPush ? undefined : text);
  }
});

test("a merge clears the previous member's data and keeps the link to the SSO account", async () => {
  const app = await start();
  await app.run(AuthActions.authLogIn({ authorization: createJwt({ uId: 123 }) }));
  await app.run(SessionActions.loginSuccess(member));
  // Puts a token of the old member into the store. It has to be replaced by `ticket`, which proves
  // that the tokens were fetched again.
  await app.run(TokenActions.generateTokensSuccess({ ticketing: { token: 'of before' } }));
  // The account ID changes from 77 to 88, which is what makes the app clear the old member's data.
  mockMemberApi(success({ action: 'merge', account_id: 88 }));
  await app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
  const order = app.actions.map(({ type }) => type);
  // The cleanup must come before the new member is stored, or it would erase that member too.
  expect(order.indexOf('LOGOUT_SUCCESS')).toBeLessThan(order.indexOf('VERIFY_PHONE_OTP_SUCCESS'));
  const { session, tokens } = app.getState();
  expect(session.profile?.accountId).toBe('88');
  expect(session.otp.phone.status).toBe('mergeSuccess');
  expect(session.ssoAccountId).toBe('123');
  expect(tokens.tokens.ticketing).toEqual({ token: 'ticket' });
  // A merge result stays on the screen for the user to read, so nothing navigates away from it.
  expect(getNavigationActions(app)).toEqual([]);
});

// The trailing space in the first name is caught in the app, so no request is sent. The other rows
// put the error code in different places: in `error_codes`, in `meta.code`, in `error_codes`
// beside a code of 200, and nowhere, which gives the general text.
test.each([
  ['海风 ', {}, 0, '会员暱称只限中英文字、数字和符号组成，不可设置空格'],
  [
    '广告',
    { meta: { code: 400 }, response: { error_codes: [62004] } },
    1,
    '你输入的文字包含敏感词，请以其他字词取代',
  ],
  ['海风', { meta: { code: 12003 } }, 1, '此暱称不能用，请使用其他暱称'],
  [
    '海风',
    { meta: { code: 200 }, response: { error_codes: [12003] } },
    1,
    '此暱称不能用，请使用其他暱称',
  ],
  ['海风', {}, 1, '更新失败'],
])(
  'shows an error for the name "%s" with the response %j',
  async (first_name, body, requests, text) => {
    const app = await start();
    const server = mockMemberApi({ body });
    // `NewMember` is the screen that navigates after a successful update, so the empty list below
    // shows that a failure keeps it open.
    await openScreen(app, 'NewMember', {}, true);
    await app.run(updateProfileRequest({ first_name }));
    expect(server.requests).toHaveLength(requests);
    expect(toast(app)).toBe(text);
    // `isUpdating` must also be false in the row without a request, where no response could end
    // the update.
    expect(app.getState().session).toMatchObject({ isUpdating: false, error: true });
    expect(getNavigationActions(app)).toEqual([]);
  },
);

test('saving the profile finishes a sign-in, but closes no other screen and sets no default name', async () => {
  const app = await start();
  // `is_new_account` is true on purpose: after a login it leads to a default name, after a profile
  // update it must not.
  const server = mockMemberApi({
    body: { meta: { code: 200 }, response: { name: '海风', is_new_account: true } },
  });
  await openScreen(app, 'EditDistrict', {});
  await app.run(updateProfileRequest({ district: '80' }));
  expect(getNavigationActions(app)).toEqual([]);
  await openScreen(app, 'NewMember', { successAction: { type: 'NEXT' } }, true);
  await app.run(updateProfileRequest({ first_name: '海风' }));
  await app.waitForAction({ type: 'NEXT' });
  expect(getNavigationActions(app)).toEqual([back('sheet'), { type: 'NEXT' }]);
  expect(app.getState().session.profile?.name).toBe('海风');
  // Exactly the two updates. A third request would be an attempt to set a default name.
  expect(server.requests).toHaveLength(2);
});

test.each([
  ['signed out', SessionActions.logout(), undefined],
  ['signed in as another member', SessionActions.loginSuccess({ ...member, account_id: 88 }), '88'],
])(
  'ignores the response to a profile update if the user has %s meanwhile',
  async (_, meanwhile, accountId) => {
    const app = await start();
    await app.run(SessionActions.loginSuccess(member));
    // Holds back the response until the test releases it, so that the session can change first.
    const { promise: released, resolve: releaseResponse } = Promise.withResolvers<void>();
    createFakeServer(async () => {
      await released;
      return { body: { meta: { code: 200 }, response: member } };
    });
    // `run` would wait for the held response here, so the action is only dispatched and flushed.
    await app.dispatchAndFlush(updateProfileRequest());
    await app.dispatchAndFlush(meanwhile);
    releaseResponse();
    await app.run();
    const { profile, isUpdating } = app.getState().session;
    // The late response belongs to account 77. It must neither bring that member back after a
    // sign-out nor replace 88, and `isUpdating` must not stay true.
    expect([profile?.accountId, isUpdating]).toEqual([accountId, false]);
  },
);

test('a sign-out cancels the steps after a sign-in, so they do not affect the next member', async () => {
  jest.useFakeTimers();
  const app = await start();
  const server = mockMemberApi(
    success({ is_new_account: true, bookmark_article_ids: [{ id: 1 }] }),
    rejected(),
  );
  // Taken before the replacement below. Calling `server.respond` inside the new function would
  // call itself without end.
  const { respond } = server;
  const { promise: released, resolve: releaseTokens } = Promise.withResolvers<void>();
  server.respond = async (request) => {
    // Holds back only the token requests, so the login itself succeeds and the sign-out falls into
    // the steps after it.
    if (request.service === 'AUTH_API') await released;
    return respond(request);
  };
  await app.dispatchAndFlush(loginRequest('google', 'google-token'));
  await app.dispatchAndFlush(AuthActions.signOut());
  releaseTokens();
  await app.run();
  expect(app.actions.map(({ type }) => type)).not.toContain('MEMBER_SIGNED_IN');

  // The member signs out before the app retries setting the default name.
  await app.run(loginRequest('google', 'google-token'));
  await app.run(AuthActions.signOut());
  await app.run(SessionActions.loginSuccess({ ...member, account_id: 88 }));
  const { length } = server.requests;
  jest.advanceTimersByTime(3000);
  await app.run();
  jest.useRealTimers();
  expect(server.requests).toHaveLength(length);
});

test('reports Google as the login method if it replaces an expired session of another member', async () => {
  const app = await start();
  mockMemberApi(success({ account_id: 88 }));
  // Expiring the session keeps the data of member 77, so the following login has a previous member
  // to replace.
  await app.run(SessionActions.loginSuccess(member), SessionActions.expireSession());
  await app.run(loginRequest('google', 'google-token'));
  const { session } = app.getState();
  expect(session.profile?.accountId).toBe('88');
  // Replacing the member clears session data, but the medium of the new login has to survive for
  // the tracking value below.
  expect(session.lastLoginMedium).toBe('google');
  expect(handleLoginMethodConversionToGTM(session)).toBe('Google');
});

test("a password reset for another member clears the previous member's data", async () => {
  const app = await start();
  await app.run(SessionActions.loginSuccess(member));
  await app.run(TokenActions.generateTokensSuccess({ ticketing: { token: 'of before' } }));
  mockMemberApi(success({ account_id: 88 }));
  await app.run(SessionActions.resetPasswordRequest('token', 'tide2026'));
  const { session, tokens } = app.getState();
  // The old token becomes null instead of `ticket`, because a password reset clears the data
  // without running the steps that fetch tokens.
  expect([session.profile?.accountId, tokens.tokens.ticketing]).toEqual(['88', null]);
});

test.each(['', 0])(
  'a response with the account ID %p keeps the data of the member',
  async (account_id) => {
    const app = await start();
    await app.run(SessionActions.loginSuccess(member));
    mockMemberApi(success({ account_id }));
    await app.run(updateProfileRequest());
    // A different ID, such as 88 in the password reset test, clears the member's data. Neither
    // value in this table may count as a different member.
    expect(app.actions.map(({ type }) => type)).not.toContain(SessionActions.logoutSuccess.type);
  },
);

test('requests that were pending when the app was closed are not pending after a restart', async () => {
  const app = await start();
  // This promise never settles, so both requests below are still pending when the second app
  // starts.
  createFakeServer(() => new Promise(() => {}));
  await app.run(SessionActions.loginSuccess(member));
  await app.dispatchAndFlush(updateProfileRequest({ first_name: '海风' }));
  await app.dispatchAndFlush(verifyPhoneOtpRequest('+85291110001', '123456'));
  // Starts from what the first app has persisted. The name shows that the member was restored,
  // while the pending flags were not.
  const { session } = (await start()).getState();
  expect(session.profile?.name).toBe('阿莲');
  expect(session).toMatchObject({ isUpdating: false });
  expect(session.otp.phone.status).toBe('idle');
});
