import AsyncStorage from '@react-native-async-storage/async-storage';
import { createJwt, fakeServer, oneHourFromNow } from '@/Backend/fakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { navigation } from '@/Navigation/feature';
import { storage } from '@/Platform/Storage/storage';
import { clearWebData } from '@/Platform/WebPage/cookies';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { account } from './feature';
import { SessionActions } from './Member/SessionRedux';
import { PendingSignOutActions } from './PendingSignOutRedux';
import { AuthActions } from './SignOn/AuthRedux';

jest.mock('@/Platform/WebPage/cookies', () => ({ clearWebData: jest.fn(async () => {}) }));

const start = () => startApp(account, backend, withSlicesOnly(components, navigation));
const reader = (uId: number) => ({ authorization: createJwt({ uId }) });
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

/** What the phone holds, by its key. */
const stored = async () => new Map(await AsyncStorage.multiGet(await AsyncStorage.getAllKeys()));
type Stored = Awaited<ReturnType<typeof stored>>;

/** The app starts with what the phone held when it was closed. */
async function startFrom(held: Stored) {
  await AsyncStorage.clear();
  await AsyncStorage.multiSet([...held].map(([key, value]) => [key, value ?? '']));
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

test('closed at any moment of a sign-out, the app has forgotten him after the next start', async () => {
  const { run } = await start();
  await run(AuthActions.authLogIn(reader(7)));
  await run(SessionActions.loginSuccess(member));
  const moments: { held: Stored; hasCookies: boolean }[] = [];
  const now = await stored();
  const note = () => {
    const hasCookies = jest.mocked(clearWebData).mock.calls.length === 0;
    moments.push({ held: new Map(now), hasCookies });
  };
  const { set, remove } = storage;
  jest.spyOn(storage, 'set').mockImplementation((key, value) => {
    now.set(key, value);
    note();
    return set(key, value);
  });
  jest.spyOn(storage, 'remove').mockImplementation((key) => {
    now.delete(key);
    note();
    return remove(key);
  });
  await run(AuthActions.signOut());
  jest.restoreAllMocks();

  expect(moments.length).toBeGreaterThan(3);
  for (const { held, hasCookies } of moments) {
    jest.mocked(clearWebData).mockClear();
    expect(await startFrom(held)).toEqual([null, null, null, null]);
    if (hasCookies) expect(clearWebData).toHaveBeenCalled();
  }
});

test('closed over the sign-in page, the app has the page forget whom it has met', async () => {
  const { run } = await start();
  await run(PendingSignOutActions.signInPageOpened());
  expect(await startFrom(await stored())).toEqual([null, null, null, null]);
  expect(clearWebData).toHaveBeenCalledTimes(1);
});

test('who signs in while the phone still forgets the one before stays, whatever the next start finds', async () => {
  const { run, begin } = await start();
  await run(AuthActions.authLogIn(reader(7)));
  await run(SessionActions.loginSuccess(member));
  jest.mocked(clearWebData).mockReturnValueOnce(new Promise(() => {}));
  await begin(AuthActions.signOut());
  await begin(AuthActions.authLogIn(reader(8)));
  await begin(SessionActions.loginSuccess({ ...member, account_id: 88 }));
  expect(await startFrom(await stored())).toEqual(['8', '88', null, null]);
});

const signIn = SessionActions.loginRequest('email', 'a@b.c', 'secret');

test.each([
  ['signs out and in again', [AuthActions.signOut(), AuthActions.authLogIn(reader(7)), signIn]],
  ['merges two accounts', [SessionActions.verifyPhoneOtpRequest('+85291110001', '123456')]],
])('who %s stays, though the phone has not forgotten him yet', async (_, actions) => {
  const { run, begin } = await start();
  fakeServer(({ service, path }) => {
    if (service !== 'APP_API') return { status: 404 };
    const profile = { ...member, action: path.includes('otp') ? 'merge' : undefined };
    return { body: { meta: { code: 200 }, response: { profile } } };
  });
  await run(AuthActions.authLogIn(reader(7)), signIn);
  jest.mocked(clearWebData).mockReturnValueOnce(new Promise(() => {}));
  for (const action of actions) await begin(action);
  expect(await startFrom(await stored())).toEqual(['7', '77', null, null]);
});
