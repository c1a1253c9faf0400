/*
 * Tests how the SSO session and the member session start, end and affect each other, with the real
 * account and backend features in one store. Each test starts an app, runs actions through it and
 * then looks at the state, the stored data or the simulated device. Servers are faked where a test
 * depends on responses. AsyncStorage outlives an app started here, which is how a restart is
 * simulated.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { accountSlot } from '@/Backend/accountSlot';
import { defineClient, get } from '@/Backend/client';
import { createFakeServer, createJwt, oneHourFromNow } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { isTokenExpired } from '@/Backend/JwtUtils';
import { TokenActions } from '@/Backend/TokenRedux';
import { components } from '@/Components/feature';
import { back } from '@/Navigation/actions';
import { navigation } from '@/Navigation/feature';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { getGoogleTokenSilently, signInWith } from '@/Platform/socialSignIn';
import { call } from '@/Store/effects';
import { type Saga, takeEvery } from '@/Store/sagas';
import { pickSlices, startApp } from '@/Store/startApp';
import type { StoreState } from '@/Store/state';
import { account } from './feature';
import { SessionActions } from './Member/SessionRedux';
import { AuthActions } from './Sso/AuthRedux';
import { getSsoAccountId, hasSsoSession } from './Sso/AuthSelectors';
import { getSignInState } from './signInState';

jest.mock('@/Platform/os', () => ({ os: 'android' }));
// Hex stands in for the encryption: it can be reversed, but the original text no longer appears in
// it. Returning the text unchanged would make the search for secrets in the first test fail.
jest.mock('@/Platform/Storage/encryption', () => ({
  encryptText: async (text: string) => Buffer.from(text).toString('hex'),
  decryptText: async (text: string) => Buffer.from(text, 'hex').toString(),
}));

/**
 * Every call builds a new store. Extra sagas let a test observe actions or send requests of its
 * own.
 */
const start = (...sagas: Saga[]) =>
  startApp(account, backend, pickSlices(components, navigation), { sagas });
const ssoTokens = { authorization: createJwt({ uId: 123 }), refreshToken: 'refresh' };
/**
 * The server's format, with numeric IDs and one login per method. The first test shows what the
 * profile makes of it.
 */
const member = {
  user_jwt: createJwt({ exp: oneHourFromNow }),
  user_token: 'legacy',
  account_id: 77,
  edm_status: 'subscribed',
  logins: [
    { method: 'email', auth_id: 'a@b.c', verified: true },
    { method: 'phone', auth_id: '9', national_number: '912', country_code: 886, verified: false },
  ],
};

// Otherwise a session stored by one test would be restored in the next.
beforeEach(() => AsyncStorage.clear());

test('the user stays signed in after a restart, and the stored tokens are encrypted', async () => {
  const first = await start();
  await first.run(AuthActions.authLogIn(ssoTokens));
  await first.run(SessionActions.loginSuccess(member));
  const stored = JSON.stringify(await AsyncStorage.multiGet(await AsyncStorage.getAllKeys()));
  // Proves that something was stored at all. With an empty storage, the checks for secrets below
  // would pass without meaning anything.
  expect(stored).toContain('slice:auth');
  for (const secret of [ssoTokens.authorization, 'refresh', member.user_jwt, 'legacy', 'a@b.c']) {
    expect(stored).not.toContain(secret);
  }

  // The second app shares only AsyncStorage with the first, so whatever it knows was restored from
  // there.
  const { auth, session } = (await start()).getState();
  expect(hasSsoSession(auth)).toBe(true);
  expect(getSsoAccountId(auth)).toBe('123');
  // Numbers have become strings, 77 to '77' and 886 to '886', and the email login supplies
  // `authId`.
  expect(session.profile?.toObject()).toMatchObject({
    authId: 'a@b.c',
    accountId: '77',
    email: { address: 'a@b.c', isVerified: true },
    phone: { nationalNumber: '912', countryCode: '886', isVerified: false },
    isEdmSubscribed: true,
  });
});

test('an SSO sign-in and sign-out syncs the account id, and keeps the member session', async () => {
  const { run, getState } = await start();
  await run(SessionActions.loginSuccess(member));
  await run(AuthActions.authLogIn(ssoTokens));
  // The ID passed on is that of the SSO account, 123, although the member session with account 77
  // started first.
  expect(browserDevice.getPushTags()).toEqual({ accountId: '123' });
  expect(await AsyncStorage.getItem('nativeAccountId')).toBe('123');

  await run(AuthActions.authLogout());
  expect(hasSsoSession(getState().auth)).toBe(false);
  expect(browserDevice.getPushTags()).toEqual({});
  expect(await AsyncStorage.getItem('nativeAccountId')).toBeNull();
  expect(accountSlot.get().isMember(getState())).toBe(true);
});

test('a member logout removes the service tokens, and keeps the SSO session', async () => {
  const { run, getState } = await start();
  await run(AuthActions.authLogIn(ssoTokens));
  await run(SessionActions.loginSuccess(member));
  await run(TokenActions.generateTokensSuccess({ ticketing: { token: 'ticket' } }));
  // Written out by its type, so the test also pins down this string.
  await run({ type: 'LOGOUT_SUCCESS' });
  const { auth, session, tokens } = getState();
  expect([session.profile, session.accessToken, tokens.tokens.ticketing]).toEqual([
    null,
    null,
    null,
  ]);
  expect(hasSsoSession(auth)).toBe(true);
});

test('signing out ends both sessions and signs out of Google', async () => {
  const { run, getState } = await start();
  await run(AuthActions.authLogIn(ssoTokens));
  await run(SessionActions.loginSuccess(member));
  browserDevice.setSocialAccount('google', 'google-token');
  // Google needs a signed-in account first, or the null below would say nothing about the
  // sign-out.
  await signInWith.google([]);
  await run(AuthActions.signOut());
  expect(await getGoogleTokenSilently([])).toBeNull();
  const { auth, session } = getState();
  expect([hasSsoSession(auth), session.profile, session.accessToken]).toEqual([false, null, null]);
  expect(browserDevice.getPushTags()).toEqual({});
});

test('the member session ends when another SSO account signs in, even after a sign-out', async () => {
  const { run, getState } = await start();
  const otherUser = { authorization: createJwt({ uId: 456 }) };
  await run(AuthActions.authLogIn(ssoTokens));
  await run(SessionActions.loginSuccess(member));
  // The same account, 123, signs in again, once directly and once after a sign-out. Neither may
  // end the member session.
  await run(AuthActions.authLogIn(ssoTokens));
  await run(AuthActions.authLogout(), AuthActions.authLogIn(ssoTokens));
  expect(getState().session.profile).not.toBeNull();
  // After this sign-out the store has no current SSO session to compare with. The previous account
  // still has to be known for 456 to count as another user.
  await run(AuthActions.authLogout());
  await run(AuthActions.authLogIn(otherUser));
  expect(getState().session.profile).toBeNull();
  expect(browserDevice.getPushTags()).toEqual({ accountId: '456' });
});

test('runs the success action after the sign-in sheet has closed', async () => {
  const order: string[] = [];
  // Records when the sheet is closed, so that the order of closing and success action can be
  // compared.
  const { run, getState } = await start(
    takeEvery(back, ({ key }) => call(() => void order.push(`closed ${key}`))),
  );
  const successAction = () => void order.push(`signed in: ${hasSsoSession(getState().auth)}`);
  const { navigation } = getState();
  // Simulates an open sign-in sheet by adding its route on top of the current ones. The success
  // action travels in the params of that route.
  const sheet = { key: 'sheet', routeName: 'Auth', params: { successAction } };
  const routes = [...navigation.routes, sheet];
  await run(NavigationActions.navigationChanged({ ...navigation, routes }));
  // A sign-in without a token must neither close the sheet nor run the action.
  await run(AuthActions.authLogIn({ authorization: null }));
  expect(order).toEqual([]);
  // Switched on only now, so the start of the app and the steps above still use real timers.
  jest.useFakeTimers();
  await run(AuthActions.authLogIn(ssoTokens));
  // The action has to wait for 300 ms: after 299 ms only the sheet has closed, and one more
  // millisecond runs the action.
  await jest.advanceTimersByTimeAsync(299);
  expect(order).toEqual(['closed sheet']);
  await jest.advanceTimersByTimeAsync(1);
  expect(order).toEqual(['closed sheet', 'signed in: true']);
  jest.useRealTimers();
});

test('a sign-in without a token only shows an error', async () => {
  const { run, getState } = await start();
  await run(AuthActions.authLogIn({ authorization: '', refreshToken: 'refresh' }));
  // The refresh token was valid input, but it must not be kept without an access token.
  expect(getState().auth.refreshToken).toBeNull();
  expect(getState().toastr.currentMessage.message?.toastrType).toBe('ERROR');
});

test('retries the first profile request after the sign-in if the server fails', async () => {
  const { run, getState } = await start();
  const server = createFakeServer(() => {
    // The current request is already in the list, so the length is 1 during the first one. That
    // one gets the 503, later ones the profile.
    const isFirst = server.requests.length === 1;
    return isFirst ? { status: 503 } : { body: { result: { account: { firstName: '海风' } } } };
  });
  await run(AuthActions.authLogIn(ssoTokens));
  expect(getState().vxProfile.profile?.name).toBe('海风');
});

test('the member session expires when a server rejects its token, and continues with a renewed token', async () => {
  const { run, getState } = await start();
  const signInState = () => getSignInState(getState());
  // The token has expired by the device's clock. The session stays valid, because that clock may be wrong.
  await run(
    SessionActions.loginSuccess({ ...member, user_jwt: createJwt({ exp: oneHourFromNow - 7200 }) }),
  );
  // `oneHourFromNow - 7200` is one hour ago, yet the user still counts as a member.
  expect(signInState()).toBe('member');
  const server = createFakeServer(() => ({ status: 401 }));
  await run(TokenActions.generateTokensRequest());
  // Only the server's 401 changes the state. The profile is kept, otherwise the result would be
  // `guest`.
  expect(signInState()).toBe('expiredMember');

  server.respond = () => ({ body: { items: { userJwt: { token: member.user_jwt } } } });
  await run(TokenActions.generateTokensRequest());
  expect(signInState()).toBe('member');
  // The response contained only a new `userJwt`, so the legacy token from the sign-in stays.
  expect(getState().session.accessToken).toBe('legacy');
});

/** Sends no response until `releaseResponses` is called. */
function createSlowServer(respond: Parameters<typeof createFakeServer>[0]) {
  // All requests wait for the same promise. Releasing it answers the waiting ones together, and
  // later ones without delay.
  const { promise: released, resolve: releaseResponses } = Promise.withResolvers<void>();
  const server = createFakeServer(async (request) => {
    await released;
    return respond?.(request) ?? {};
  });
  return { server, releaseResponses };
}

test('a rejected token ends the session, unless the user has signed in again meanwhile', async () => {
  const getToken = ({ auth }: StoreState) => auth.authorization;
  const profiles = defineClient(
    {
      baseUrl: 'APP_API_BASE_URL',
      headers: (state) => ({ Authorization: `Bearer ${getToken(state)}` }),
      token: { signIn: 'sso', getToken, isRejected: isTokenExpired },
      retry: false,
    },
    { getProfile: () => get('profile') },
  ).create();
  // Serves both as the saga given to `start` and as the action that triggers it, because it has a
  // `type` and a `run`.
  const getProfile = { type: 'GET_PROFILE', run: () => profiles.getProfile() };
  const { run, dispatchAndFlush, getState } = await start(getProfile);
  // `exp: 1` is one second after the start of 1970, so this token has long expired.
  const expired = { authorization: createJwt({ uId: 123, exp: 1 }), refreshToken: 'refresh' };
  const { server, releaseResponses } = createSlowServer(() => ({ status: 401 }));

  await dispatchAndFlush(AuthActions.authLogIn(expired));
  // Three requests leave with the expired token and are still unanswered when the user signs in
  // again.
  for (let calls = 0; calls < 3; calls++) await dispatchAndFlush(getProfile);
  await dispatchAndFlush(AuthActions.authLogIn(ssoTokens));
  releaseResponses();
  await run();
  // Filtered by path, because a sign-in also triggers requests of its own.
  expect(server.requests.filter(({ path }) => path === 'profile')).toHaveLength(3);
  // The three rejections concern the old token and must not end the session that has replaced it.
  expect(hasSsoSession(getState().auth)).toBe(true);

  // The counterpart: nobody signs in again before the 401 arrives, so this time the session ends.
  await run(AuthActions.authLogIn(expired));
  await run(getProfile);
  expect(hasSsoSession(getState().auth)).toBe(false);
});

test('ignores renewed tokens if the member session was cleared during the request', async () => {
  const { run, dispatchAndFlush, getState } = await start();
  await run(SessionActions.loginSuccess(member));
  const { releaseResponses } = createSlowServer(() => ({
    body: { items: { userJwt: { token: member.user_jwt }, legacy: { token: 'late' } } },
  }));
  await dispatchAndFlush(TokenActions.generateTokensRequest());
  // Clears the session while the request is still waiting for its response.
  await dispatchAndFlush(SessionActions.clearSession());
  releaseResponses();
  await run();
  const { session, tokens } = getState();
  expect([session.accessToken, session.userTokenExpirationTs]).toEqual([null, null]);
  // The late tokens are dropped, but the request still has to count as finished.
  expect(tokens).toMatchObject({ isFetching: false, tokens: { ticketing: null } });
});
