import AsyncStorage from '@react-native-async-storage/async-storage';
import { createJwt, fakeServer, oneHourFromNow } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { TokenActions } from '@/Backend/TokenRedux';
import { components } from '@/Components/feature';
import { back, navigate } from '@/Navigation/actions';
import { navigation } from '@/Navigation/feature';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import type { RouteName } from '@/Navigation/RouteParams';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { showAlert } from '@/Platform/Dialogs/alert';
import { decryptText, encryptText } from '@/Platform/Storage/encryption';
import { storage } from '@/Platform/Storage/storage';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { account } from '../feature';
import { AuthActions } from '../SignOn/AuthRedux';
import { SessionActions } from './SessionRedux';
import { handleLoginMethodConversionToGTM } from './SessionUtils';

jest.mock('@/Platform/os', () => ({ os: 'android' }));
jest.mock('@/Platform/Dialogs/alert', () => ({ showAlert: jest.fn() }));

const start = () => startApp(account, backend, withSlicesOnly(components, navigation));
type App = Awaited<ReturnType<typeof start>>;

const member = {
  user_jwt: createJwt({ exp: oneHourFromNow }),
  user_token: 'legacy',
  account_id: 77,
  name: '阿莲',
  is_new_account: false,
};
const done = (profile: object) => ({
  body: { meta: { code: 200 }, response: { profile: { ...member, ...profile } } },
});
const refused = (...error_codes: number[]) => ({ body: { meta: { code: 400, error_codes } } });
const tokens = { body: { items: { ticketing: { token: 'ticket' } } } };

/** The member service answers this, in turn; the exchange of tokens works. */
function serve(...answers: object[]) {
  return fakeServer(({ service }) => {
    if (service !== 'APP_API') return service === 'AUTH_API' ? tokens : { status: 404 };
    return (answers.length > 1 ? answers.shift() : answers[0]) ?? {};
  });
}

/** Shows a screen, on the sign-in sheet or over the tabs. */
function show({ run, getState }: App, name: RouteName, params: object, isOnSheet = false) {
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

/** Opens an article above the screen that takes the code. */
const followPush = ({ run, getState }: App) =>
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

/** What the reader saw move. */
const moves = ({ actions }: App) =>
  actions.filter(({ type }) => ['NEXT', back.type, navigate.type].includes(type));

beforeEach(async () => {
  await AsyncStorage.clear();
  jest.mocked(showAlert).mockClear();
});

const toast = ({ getState }: App) => getState().toastr.currentMessage.message?.title;
const { loginRequest, verifyPhoneOtpRequest, updateProfileRequest } = SessionActions;

const logins = [{ method: 'email', auth_id: 'a@b.c', verified: true }];

test.each([
  ['"profile":{.*?"of":{.*?}}', '"profile":{}'],
  ['"profile":{.*?"of":{.*?}}', '"profile":null'],
  ['"logins":\\[.*?\\]', '"logins":null'],
  ['"logins":\\[', '"logins":[null,'],
  ['"accountId":"77"', '"accountId":0'],
])('a stored member with %s become %s is whole after the next start', async (part, by) => {
  serve(done({ logins }));
  const first = await start();
  await first.run(loginRequest('email', 'a@b.c', 'secret'));
  const text = await decryptText((await storage.get('slice:session')) ?? '');
  expect(text).toMatch(new RegExp(part));
  await storage.set('slice:session', await encryptText(text.replace(new RegExp(part), by)));
  const second = await start();
  expect(second.getState().session.profile?.logins).not.toContain(null);
  await second.run();
  expect(second.getState().session.profile).toEqual(first.getState().session.profile);
  expect(second.actions.map(({ type }) => type)).not.toContain(SessionActions.logoutSuccess.type);
});

test('who logs in gets his tokens, and goes on where he wanted to sign in', async () => {
  const app = await start();
  const server = serve(done({}));
  await show(app, 'Login', { successAction: { type: 'NEXT' } }, true);
  await app.run(loginRequest('email', 'a@b.c', 'secret'));
  await app.waitForAction({ type: 'NEXT' });
  expect(moves(app)).toEqual([back('sheet'), { type: 'NEXT' }]);
  expect(server.requests.map(({ path }) => path)).toEqual([
    'member/member_login.json',
    'auth/generateTokens',
  ]);
  expect(app.getState().ui.app.isActivityIndicatorShown).toBe(false);
  expect(browserDevice.getPushTags()).toEqual({ accountId: '77' });
});

test('a new member is given a name, however slow the service is, and then asked for one', async () => {
  jest.useFakeTimers();
  const app = await start();
  const server = serve(done({ is_new_account: true }), refused(), refused(), refused(), refused());
  const params = { isAuthenticateAction: true, successAction: { type: 'NEXT' } };
  await show(app, 'LoginVerifyPhoneNumber', params, true);
  await app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
  for (let tries = 0; tries < 5; tries++) {
    expect(moves(app)).toEqual([]);
    jest.advanceTimersByTime(3000);
    await app.run();
  }
  jest.useRealTimers();
  expect(moves(app)).toEqual([navigate('NewMember', params)]);
  const names = server.requests.filter(({ path }) => path === 'member/member_update_profile');
  expect(names).toHaveLength(5);
  expect(names[0]?.body).toMatchObject({ first_name: expect.stringMatching(/^用户_\d{7,8}$/) });
});

test('over the tabs, a new member finds nothing left below the screen for his name', async () => {
  const app = await start();
  const params = { isAuthenticateAction: true, backScreenKey: 'entry' };
  serve(done({ is_new_account: true }));
  await show(app, 'VerifyPhoneNumber', params);
  await app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
  expect(moves(app)).toEqual([back('entry'), navigate('NewMember', params)]);
});

test('an answer about a code is not for who has left the screen that asked', async () => {
  const app = await start();
  serve(refused(40013));
  const asking = app.run(SessionActions.requestPhoneOtpRequest('bind', '+85291110001', '1'));
  await app.run(SessionActions.resetOtp());
  await asking;
  expect(app.getState().session.otp.phone.status).toBe('idle');
});

test('binding a phone closes its screens', async () => {
  const app = await start();
  const params = { backScreenKey: 'entry', successAction: { type: 'NEXT' } };
  serve(done({}));
  await show(app, 'VerifyPhoneNumber', params);
  await app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
  await app.waitForAction({ type: 'NEXT' });
  expect(moves(app)).toEqual([back('entry'), { type: 'NEXT' }]);
});

const binding = { backScreenKey: 'entry' };
const signIn = { ...binding, isAuthenticateAction: true };

test.each([
  ['has bound his phone', binding, {}, null, [back('entry')]],
  ['has signed in', signIn, {}, null, [back('entry')]],
  [
    'is new',
    signIn,
    { is_new_account: true },
    null,
    [back('entry'), navigate('NewMember', signIn)],
  ],
  ['has closed it', signIn, {}, (app: App) => show(app, 'Search', {}), []],
  ['has signed out', binding, {}, (app: App) => app.run(SessionActions.logout()), []],
])(
  'a code accepted while he follows a push waits on its screen for who %s',
  async (_, params, profile, meanwhile, expected) => {
    const app = await start();
    serve(done(profile));
    await show(app, 'VerifyPhoneNumber', params);
    const verifying = app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
    void followPush(app);
    await verifying;
    expect(app.getState().session.otp.phone.status).toBe('validateSuccess');
    await meanwhile?.(app);
    expect(moves(app)).toEqual([]);
    await show(app, 'VerifyPhoneNumber', params);
    expect(moves(app)).toEqual(expected);
  },
);

test.each([
  [30003, '手机验证码不正确或已被使用', 'validateError'],
  [52001, '此手机号码已被使用', 'validateError'],
  [30016, undefined, 'mergeError'],
])('a code refused with %d tells "%s"', async (code, message, status) => {
  const app = await start();
  serve(refused(code));
  await app.run(verifyPhoneOtpRequest('+85291110001', '000000'));
  expect(jest.mocked(showAlert).mock.lastCall?.[0].message).toBe(message);
  expect(app.getState().session.otp.phone).toMatchObject({ status, errorCode: code });
});

test.each([
  ['no answer', { status: 504 }, 1, 'sent'],
  ['a failure', { status: 500 }, 6, 'requestError'],
])('a code asked for with %s', async (_, answer, requests, status) => {
  const app = await start();
  const server = serve(answer);
  await app.run(SessionActions.requestPhoneOtpRequest('bind', '+85291110001', '1'));
  expect(server.requests).toHaveLength(requests);
  expect(app.getState().session.otp.phone).toMatchObject({ status, isUncertain: requests === 1 });
});

test.each([
  ['sent', {}, 'idle', '重设密码连结已发送，请查看你的电邮'],
  ['refused', { status: 503 }, 'passwordError', '发生错误，请重试'],
])(
  'a link for a new password that is %s leaves the screen where the address was written alone',
  async (_, answer, status, text) => {
    const app = await start();
    serve({ ...done({}), ...answer });
    await app.run(SessionActions.requestEmailOtpRequest('forget_password', 'a@b.c'));
    expect(app.getState().session.otp.email.status).toBe(status);
    expect(toast(app)).toBe(text);
  },
);

const withNumber = (verified: boolean) => {
  const login = { method: 'phone', verified, country_code: '852', national_number: '91110001' };
  return { body: { meta: { code: 200 }, response: { ...member, logins: [login] } } };
};

test.each([
  ['a member whose number it is now', 'bind', withNumber(true), 'validateSuccess'],
  ['who merged two accounts by it', 'merge', withNumber(true), 'mergeSuccess'],
  ['a member whose number it is not yet', 'verify', withNumber(false), 'validateUncertain'],
  ['a guest', 'authenticate', null, 'validateUncertain'],
] as const)('a code whose answer got lost, for %s', async (_, action, profile, status) => {
  const app = await start();
  if (profile) await app.run(SessionActions.loginSuccess(member));
  const server = serve({}, { status: 504 }, ...(profile ? [profile] : []), refused(30003));
  await app.run(SessionActions.requestPhoneOtpRequest(action, '+85291110001'));
  const send = () => app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
  await send();
  const sent = server.requests.filter(({ path }) => path === 'member/member_verify_otp');
  expect(sent).toHaveLength(1);
  expect(app.getState().session.otp.phone.status).toBe(status);
  if (status !== 'validateUncertain') return;
  // It has counted: the service no longer knows it.
  await send();
  expect(app.getState().session.otp.phone.status).toBe(status);
  expect(showAlert).not.toHaveBeenCalled();
});

test('a code that counted behind an error, and is refused when the app sends it again, is not called wrong', async () => {
  const app = await start();
  await app.run(SessionActions.loginSuccess(member));
  serve({}, { status: 500 }, refused(30003), withNumber(true));
  await app.run(SessionActions.requestPhoneOtpRequest('merge', '+85291110001'));
  await app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
  expect(app.getState().session.otp.phone.status).toBe('mergeSuccess');
  expect(showAlert).not.toHaveBeenCalled();
});

test.each([
  ['done', done({ action: 'merge' }), '恭喜你！你已成功合併帐户。'],
  [
    'refused',
    refused(30015),
    '你输入的电话号码已绑定于另一个帐户，所以无法进行合併，请输入你的其他电话号码。',
  ],
  ['lost', { status: 504 }, '没有收到回应，可能已经送达'],
])('a merge that is %s is told to who has left its screen', async (_, answer, text) => {
  const app = await start();
  const close = (one: App) =>
    Promise.all([one.run(SessionActions.resetOtp()), show(one, 'Profile', {})]);
  for (const leave of [followPush, close]) {
    serve({}, answer);
    await show(app, 'VerifyPhoneNumber', {});
    await app.run(SessionActions.requestPhoneOtpRequest('merge', '+85291110001'));
    const verifying = app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
    void leave(app);
    await verifying;
    // Where the screen is still open, it tells more.
    expect(toast(app)).toBe(leave === followPush ? undefined : text);
  }
});

test('a merge leaves nothing of the member before, and belongs to the sign-on beside it', async () => {
  const app = await start();
  await app.run(AuthActions.authLogIn({ authorization: createJwt({ uId: 123 }) }));
  await app.run(SessionActions.loginSuccess(member));
  await app.run(TokenActions.generateTokensSuccess({ ticketing: { token: 'of before' } }));
  serve(done({ action: 'merge', account_id: 88 }));
  await app.run(verifyPhoneOtpRequest('+85291110001', '123456'));
  const order = app.actions.map(({ type }) => type);
  expect(order.indexOf('LOGOUT_SUCCESS')).toBeLessThan(order.indexOf('VERIFY_PHONE_OTP_SUCCESS'));
  const { session, tokens } = app.getState();
  expect(session.profile?.accountId).toBe('88');
  expect(session.otp.phone.status).toBe('mergeSuccess');
  expect(session.ssoAccountId).toBe('123');
  expect(tokens.tokens.ticketing).toEqual({ token: 'ticket' });
  expect(moves(app)).toEqual([]);
});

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
])('the name "%s" answered with %j is refused', async (first_name, body, requests, text) => {
  const app = await start();
  const server = serve({ body });
  await show(app, 'NewMember', {}, true);
  await app.run(updateProfileRequest({ first_name }));
  expect(server.requests).toHaveLength(requests);
  expect(toast(app)).toBe(text);
  expect(app.getState().session).toMatchObject({ isUpdating: false, error: true });
  expect(moves(app)).toEqual([]);
});

test('saving the profile ends a sign-in, and elsewhere closes nothing; no name is made up', async () => {
  const app = await start();
  const server = serve({
    body: { meta: { code: 200 }, response: { name: '海风', is_new_account: true } },
  });
  await show(app, 'EditDistrict', {});
  await app.run(updateProfileRequest({ district: '80' }));
  expect(moves(app)).toEqual([]);
  await show(app, 'NewMember', { successAction: { type: 'NEXT' } }, true);
  await app.run(updateProfileRequest({ first_name: '海风' }));
  await app.waitForAction({ type: 'NEXT' });
  expect(moves(app)).toEqual([back('sheet'), { type: 'NEXT' }]);
  expect(app.getState().session.profile?.name).toBe('海风');
  expect(server.requests).toHaveLength(2);
});

test.each([
  ['signed out', SessionActions.logout(), undefined],
  ['signed in as another', SessionActions.loginSuccess({ ...member, account_id: 88 }), '88'],
])('an answer for who has %s meanwhile signs nobody in', async (_, meanwhile, accountId) => {
  const app = await start();
  await app.run(SessionActions.loginSuccess(member));
  const { promise: gone, resolve: letGo } = Promise.withResolvers<void>();
  fakeServer(async () => {
    await gone;
    return { body: { meta: { code: 200 }, response: member } };
  });
  await app.begin(updateProfileRequest());
  await app.begin(meanwhile);
  letGo();
  await app.run();
  const { profile, isUpdating } = app.getState().session;
  expect([profile?.accountId, isUpdating]).toEqual([accountId, false]);
});

test('what follows a sign-in ends with him, and never reaches the next one', async () => {
  jest.useFakeTimers();
  const app = await start();
  const server = serve(
    done({ is_new_account: true, bookmark_article_ids: [{ id: 1 }] }),
    refused(),
  );
  const { respond: answer } = server;
  const { promise: gone, resolve: letGo } = Promise.withResolvers<void>();
  server.respond = async (request) => {
    if (request.service === 'AUTH_API') await gone;
    return answer(request);
  };
  await app.begin(loginRequest('google', 'his'));
  await app.begin(AuthActions.signOut());
  letGo();
  await app.run();
  expect(app.actions.map(({ type }) => type)).not.toContain('MEMBER_SIGNED_IN');

  // The service is slow to know him, and he leaves before his next try to be given a name.
  await app.run(loginRequest('google', 'his'));
  await app.run(AuthActions.signOut());
  await app.run(SessionActions.loginSuccess({ ...member, account_id: 88 }));
  const { length } = server.requests;
  jest.advanceTimersByTime(3000);
  await app.run();
  jest.useRealTimers();
  expect(server.requests).toHaveLength(length);
});

test('who comes by Google after a member whose session is over is reported to have done so', async () => {
  const app = await start();
  serve(done({ account_id: 88 }));
  await app.run(SessionActions.loginSuccess(member), SessionActions.expireSession());
  await app.run(loginRequest('google', 'his'));
  const { session } = app.getState();
  expect(session.profile?.accountId).toBe('88');
  expect(session.lastLoginMedium).toBe('google');
  expect(handleLoginMethodConversionToGTM(session)).toBe('Google');
});

test('a new password for another member leaves nothing of the one before', async () => {
  const app = await start();
  await app.run(SessionActions.loginSuccess(member));
  await app.run(TokenActions.generateTokensSuccess({ ticketing: { token: 'of before' } }));
  serve(done({ account_id: 88 }));
  await app.run(SessionActions.resetPasswordRequest('token', 'tide2026'));
  const { session, tokens } = app.getState();
  expect([session.profile?.accountId, tokens.tokens.ticketing]).toEqual(['88', null]);
});

test('what was under way when the app was closed is not waited for after the restart', async () => {
  const app = await start();
  fakeServer(() => new Promise(() => {}));
  await app.run(SessionActions.loginSuccess(member));
  await app.begin(updateProfileRequest({ first_name: '海风' }));
  await app.begin(verifyPhoneOtpRequest('+85291110001', '123456'));
  const { session } = (await start()).getState();
  expect(session.profile?.name).toBe('阿莲');
  expect(session).toMatchObject({ isUpdating: false });
  expect(session.otp.phone.status).toBe('idle');
});
