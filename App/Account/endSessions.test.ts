import AsyncStorage from '@react-native-async-storage/async-storage';
import { createFakeServer, createJwt, oneHourFromNow } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { navigation } from '@/Navigation/feature';
import { storage } from '@/Platform/Storage/storage';
import { clearWebData } from '@/Platform/WebPage/cookies';
import { pickSlices, startApp } from '@/Store/startApp';
import { account } from './feature';
import { SessionActions } from './Member/SessionRedux';
import { PendingSignOutActions } from './PendingSignOutRedux';
import { AuthActions } from './Sso/AuthRedux';

jest.mock('@/Platform/WebPage/cookies', () => ({ clearWebData: jest.fn(async () => {}) }));

const start = () => startApp(account, backend, pickSlices(components, navigation));
const ssoTokens = (uId: number) => ({ authorization: createJwt({ uId }) });
const member = {
  user_jwt: createJwt({ exp: oneHourFromNow }),
  user_token: 'legacy',
  account_id: 77,
};

beforeEach(async () => {
  await AsyncStorage.clear();
  jest.mocked(clearWebData).mockClear();
});
afterEach(() => jest.restoreAllMocks());

const readStorage = async () =>
  new Map(await AsyncStorage.multiGet(await AsyncStorage.getAllKeys()));
type Stored = Awaited<ReturnType<typeof readStorage>>;

/** Starts the app with this storage. Returns the signed-in accounts and the pending sign-outs. */
async function startWith(stored: Stored) {
  await AsyncStorage.clear();
  await AsyncStorage.multiSet([...stored].map(([key, value]) => [key, value ?? '']));
  const app = await start();
  await app.run();
  const { auth, session, pendingSignOut } = app.getState();
  return [
    auth.accountId,
    session.profile?.accountId ?? null,
    pendingSignOut.sso,
    pendingSignOut.member,
  ];
}

test('completes an interrupted sign-out at the next start, whenever the app was closed', async () => {
  const { run } = await start();
  await run(AuthActions.authLogIn(ssoTokens(7)));
  await run(SessionActions.loginSuccess(member));
  const snapshots: { stored: Stored; hasCookies: boolean }[] = [];
  const current = await readStorage();
  const takeSnapshot = () => {
    const hasCookies = jest.mocked(clearWebData).mock.calls.length === 0;
    snapshots.push({ stored: new Map(current), hasCookies });
  };
  const { set, remove } = storage;
  jest.spyOn(storage, 'set').mockImplementation((key, value) => {
    current.set(key, value);
    takeSnapshot();
    return set(key, value);
  });
  jest.spyOn(storage, 'remove').mockImplementation((key) => {
    current.delete(key);
    takeSnapshot();
    return remove(key);
  });
  await run(AuthActions.signOut());
  jest.restoreAllMocks();

  expect(snapshots.length).toBeGreaterThan(3);
  for (const { stored, hasCookies } of snapshots) {
    jest.mocked(clearWebData).mockClear();
    expect(await startWith(stored)).toEqual([null, null, null, null]);
    if (hasCookies) expect(clearWebData).toHaveBeenCalled();
  }
});

test('clears the web data if the app was closed while the sign-in page was open', async () => {
  const { run } = await start();
  await run(PendingSignOutActions.signInPageOpened());
  expect(await startWith(await readStorage())).toEqual([null, null, null, null]);
  expect(clearWebData).toHaveBeenCalledTimes(1);
});

test('keeps a user who signs in before the sign-out of the previous user is complete', async () => {
  const { run, dispatchAndFlush } = await start();
  await run(AuthActions.authLogIn(ssoTokens(7)));
  await run(SessionActions.loginSuccess(member));
  jest.mocked(clearWebData).mockReturnValueOnce(new Promise(() => {}));
  await dispatchAndFlush(AuthActions.signOut());
  await dispatchAndFlush(AuthActions.authLogIn(ssoTokens(8)));
  await dispatchAndFlush(SessionActions.loginSuccess({ ...member, account_id: 88 }));
  expect(await startWith(await readStorage())).toEqual(['8', '88', null, null]);
});

const signIn = SessionActions.loginRequest('email', 'a@b.c', 'secret');

test.each([
  ['signs out and in again', [AuthActions.signOut(), AuthActions.authLogIn(ssoTokens(7)), signIn]],
  ['merges two accounts', [SessionActions.verifyPhoneOtpRequest('+85291110001', '123456')]],
])('a user who %s stays signed in, even if the sign-out is not complete', async (_, actions) => {
  const { run, dispatchAndFlush } = await start();
  createFakeServer(({ service, path }) => {
    if (service !== 'APP_API') return { status: 404 };
    const profile = { ...member, action: path.includes('otp') ? 'merge' : undefined };
    return { body: { meta: { code: 200 }, response: { profile } } };
  });
  await run(AuthActions.authLogIn(ssoTokens(7)), signIn);
  jest.mocked(clearWebData).mockReturnValueOnce(new Promise(() => {}));
  for (const action of actions) await dispatchAndFlush(action);
  expect(await startWith(await readStorage())).toEqual(['7', '77', null, null]);
});
