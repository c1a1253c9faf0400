/*
 * Checks that changing accounts doesn't wait for the web data to be cleared. Each row signs in to
 * both sessions, switches or merges accounts while the clearing hangs, then starts the app a
 * second time and reads the account IDs from that new store. The result therefore depends on what
 * the first run left in storage.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { createFakeServer, createJwt, oneHourFromNow } from '@/Backend/createFakeServer';
import { backend } from '@/Backend/feature';
import { components } from '@/Components/feature';
import { navigation } from '@/Navigation/feature';
import { pickSlices, startApp } from '@/Store/startApp';
import { account } from './feature';
import { SessionActions } from './Member/SessionRedux';
import { AuthActions } from './Sso/AuthRedux';

// Clearing the web data never finishes.
jest.mock('@/Platform/WebPage/cookies', () => ({ clearWebData: () => new Promise(() => {}) }));

const start = () => startApp(account, backend, pickSlices(components, navigation));
const signIn = (uId: number) => AuthActions.authLogIn({ authorization: createJwt({ uId }) });
const signInMember = SessionActions.loginRequest('email', 'a@b.c', 'secret');
const mergeAccounts = SessionActions.verifyPhoneOtpRequest('+85291110001', '123456');

// Otherwise the accounts saved by one row would be signed in when the next row starts.
beforeEach(() => AsyncStorage.clear());

// The expected IDs are the SSO account, then the member account. Merging leaves SSO account 7 in
// place, while signing in with 8 replaces it.
test.each([
  ['signs in with another account', [signIn(8), signInMember], ['8', '77']],
  ['merges two accounts', [mergeAccounts], ['7', '77']],
])(
  'a user who %s is signed in before the web data of the previous account is cleared',
  async (_, actions, accountIds) => {
    const { run, dispatchAndFlush } = await start();
    // One handler answers both the email sign-in and the OTP request; only a path with `otp` gets
    // the `merge` action.
    createFakeServer(({ service, path }) => {
      if (service !== 'APP_API') return { status: 404 };
      const profile = {
        user_jwt: createJwt({ exp: oneHourFromNow }),
        account_id: 77,
        action: path.includes('otp') ? 'merge' : undefined,
      };
      return { body: { meta: { code: 200 }, response: { profile } } };
    });
    await run(signIn(7), signInMember);
    for (const action of actions) await dispatchAndFlush(action);
    const { auth, session } = (await start()).getState();
    expect([auth.accountId, session.profile?.accountId]).toEqual(accountIds);
  },
);
