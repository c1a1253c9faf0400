import AsyncStorage from '@react-native-async-storage/async-storage';
import { accountSlot } from '@/Backend/accountSlot';
import { defineClient, get } from '@/Backend/client';
import { createJwt, fakeServer, oneHourFromNow } from '@/Backend/fakeServer';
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
import { startApp, withSlicesOnly } from '@/Store/startApp';
import type { StoreState } from '@/Store/state';
import { account } from './feature';
import { SessionActions } from './Member/SessionRedux';
import { AuthActions } from './SignOn/AuthRedux';
import { getSignOnId, isSignedOn } from './SignOn/AuthSelectors';
import { getSignInState } from './signInState';

jest.mock('@/Platform/os', () => ({ os: 'android' }));
jest.mock('@/Platform/Storage/encryption', () => ({
  encryptText: async (text: string) => Buffer.from(text).toString('hex'),
  decryptText: async (text: string) => Buffer.from(text, 'hex').toString(),
}));

const start = (...sagas: Saga[]) =>
  startApp(account, backend, withSlicesOnly(components, navigation), { sagas });
const reader = { authorization: createJwt({ uId: 123 }), refreshToken: 'refresh' };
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

beforeEach(() => AsyncStorage.clear());

test('who is signed in is so after a restart, and the storage shows no token', async () => {
  const first = await start();
  await first.run(AuthActions.authLogIn(reader));
  await first.run(SessionActions.loginSuccess(member));
  const stored = JSON.stringify(await AsyncStorage.multiGet(await AsyncStorage.getAllKeys()));
  expect(stored).toContain('slice:auth');
  for (const secret of [reader.authorization, 'refresh', member.user_jwt, 'legacy', 'a@b.c']) {
    expect(stored).not.toContain(secret);
  }

  const { auth, session } = (await start()).getState();
  expect(isSignedOn(auth)).toBe(true);
  expect(getSignOnId(auth)).toBe('123');
  expect(session.profile?.toObject()).toMatchObject({
    authId: 'a@b.c',
    accountId: '77',
    email: { address: 'a@b.c', isVerified: true },
    phone: { nationalNumber: '912', countryCode: '886', isVerified: false },
    isEdmSubscribed: true,
  });
});

test('signing in and out is told to all who go by the account, and leaves the member session', async () => {
  const { run, getState } = await start();
  await run(SessionActions.loginSuccess(member));
  await run(AuthActions.authLogIn(reader));
  expect(browserDevice.getPushTags()).toEqual({ accountId: '123' });
  expect(await AsyncStorage.getItem('nativeAccountId')).toBe('123');

  await run(AuthActions.authLogout());
  expect(isSignedOn(getState().auth)).toBe(false);
  expect(browserDevice.getPushTags()).toEqual({});
  expect(await AsyncStorage.getItem('nativeAccountId')).toBeNull();
  expect(accountSlot.get().isMember(getState())).toBe(true);
});

test('the end of the member session takes its tokens along, and leaves the sign-in', async () => {
  const { run, getState } = await start();
  await run(AuthActions.authLogIn(reader));
  await run(SessionActions.loginSuccess(member));
  await run(TokenActions.generateTokensSuccess({ ticketing: { token: 'ticket' } }));
  await run({ type: 'LOGOUT_SUCCESS' });
  const { auth, session, tokens } = getState();
  expect([session.profile, session.accessToken, tokens.tokens.ticketing]).toEqual([
    null,
    null,
    null,
  ]);
  expect(isSignedOn(auth)).toBe(true);
});

test('"sign out" ends both, for the device too', async () => {
  const { run, getState } = await start();
  await run(AuthActions.authLogIn(reader));
  await run(SessionActions.loginSuccess(member));
  browserDevice.setSocialAccount('google', 'his');
  await signInWith.google([]);
  await run(AuthActions.signOut());
  expect(await getGoogleTokenSilently([])).toBeNull();
  const { auth, session } = getState();
  expect([isSignedOn(auth), session.profile, session.accessToken]).toEqual([false, null, null]);
  expect(browserDevice.getPushTags()).toEqual({});
});

test('a member session ends when another account signs in, also after a sign-out in between', async () => {
  const { run, getState } = await start();
  const another = { authorization: createJwt({ uId: 456 }) };
  await run(AuthActions.authLogIn(reader));
  await run(SessionActions.loginSuccess(member));
  await run(AuthActions.authLogIn(reader));
  await run(AuthActions.authLogout(), AuthActions.authLogIn(reader));
  expect(getState().session.profile).not.toBeNull();
  await run(AuthActions.authLogout());
  await run(AuthActions.authLogIn(another));
  expect(getState().session.profile).toBeNull();
  expect(browserDevice.getPushTags()).toEqual({ accountId: '456' });
});

test('the sheet has gone before the reader goes on with what he wanted', async () => {
  const order: string[] = [];
  const { run, getState } = await start(
    takeEvery(back, ({ key }) => call(() => void order.push(`closed ${key}`))),
  );
  const successAction = () => void order.push(`signed in: ${isSignedOn(getState().auth)}`);
  const { navigation } = getState();
  const sheet = { key: 'sheet', routeName: 'Auth', params: { successAction } };
  const routes = [...navigation.routes, sheet];
  await run(NavigationActions.navigationChanged({ ...navigation, routes }));
  await run(AuthActions.authLogIn({ authorization: null }));
  expect(order).toEqual([]);
  jest.useFakeTimers();
  await run(AuthActions.authLogIn(reader));
  await jest.advanceTimersByTimeAsync(299);
  expect(order).toEqual(['closed sheet']);
  await jest.advanceTimersByTimeAsync(1);
  expect(order).toEqual(['closed sheet', 'signed in: true']);
  jest.useRealTimers();
});

test('a sign-in without a token changes nothing but says so', async () => {
  const { run, getState } = await start();
  await run(AuthActions.authLogIn({ authorization: '', refreshToken: 'refresh' }));
  expect(getState().auth.refreshToken).toBeNull();
  expect(getState().toastr.currentMessage.message?.toastrType).toBe('ERROR');
});

test('the first question of a new reader is asked again when the service fails', async () => {
  const { run, getState } = await start();
  const server = fakeServer(() => {
    const isFirst = server.requests.length === 1;
    return isFirst ? { status: 503 } : { body: { result: { account: { firstName: '海风' } } } };
  });
  await run(AuthActions.authLogIn(reader));
  expect(getState().vxProfile.profile?.name).toBe('海风');
});

test('a member session is over when a service says so, and goes on with a renewed one', async () => {
  const { run, getState } = await start();
  const standing = () => getSignInState(getState());
  // The phone's clock may be days ahead.
  await run(
    SessionActions.loginSuccess({ ...member, user_jwt: createJwt({ exp: oneHourFromNow - 7200 }) }),
  );
  expect(standing()).toBe('member');
  const server = fakeServer(() => ({ status: 401 }));
  await run(TokenActions.generateTokensRequest());
  expect(standing()).toBe('expiredMember');

  server.respond = () => ({ body: { items: { userJwt: { token: member.user_jwt } } } });
  await run(TokenActions.generateTokensRequest());
  expect(standing()).toBe('member');
  expect(getState().session.accessToken).toBe('legacy');
});

/** A server whose answers wait until they are let go. */
function slowServer(answer: Parameters<typeof fakeServer>[0]) {
  const { promise: gone, resolve: letGo } = Promise.withResolvers<void>();
  const server = fakeServer(async (request) => {
    await gone;
    return answer?.(request) ?? {};
  });
  return { server, letGo };
}

test('late refusals of an old token leave the new sign-in alone, those of the held one end it', async () => {
  const held = ({ auth }: StoreState) => auth.authorization;
  const profiles = defineClient(
    {
      baseUrl: 'APP_API_BASE_URL',
      headers: (state) => ({ Authorization: `Bearer ${held(state)}` }),
      token: { signIn: 'sso', getToken: held, isRejected: isTokenExpired },
      retry: false,
    },
    { getProfile: () => get('profile') },
  ).create();
  const ask = { type: 'ASK', run: () => profiles.getProfile() };
  const { run, begin, getState } = await start(ask);
  const expired = { authorization: createJwt({ uId: 123, exp: 1 }), refreshToken: 'refresh' };
  const { server, letGo } = slowServer(() => ({ status: 401 }));

  await begin(AuthActions.authLogIn(expired));
  for (let calls = 0; calls < 3; calls++) await begin(ask);
  await begin(AuthActions.authLogIn(reader));
  letGo();
  await run();
  expect(server.requests.filter(({ path }) => path === 'profile')).toHaveLength(3);
  expect(isSignedOn(getState().auth)).toBe(true);

  await run(AuthActions.authLogIn(expired));
  await run(ask);
  expect(isSignedOn(getState().auth)).toBe(false);
});

test('tokens for a member whose session was cleared meanwhile are dropped', async () => {
  const { run, begin, getState } = await start();
  await run(SessionActions.loginSuccess(member));
  const { letGo } = slowServer(() => ({
    body: { items: { userJwt: { token: member.user_jwt }, legacy: { token: 'late' } } },
  }));
  await begin(TokenActions.generateTokensRequest());
  await begin(SessionActions.clearSession());
  letGo();
  await run();
  const { session, tokens } = getState();
  expect([session.accessToken, session.userTokenExpirationTs]).toEqual([null, null]);
  expect(tokens).toMatchObject({ isFetching: false, tokens: { ticketing: null } });
});
