/*
 * Runs the startup saga with the slices of all features and checks two results: whether the
 * tracking prompt is marked as answered, and which account tag the device ends up with. A restart
 * is imitated by starting two apps in turn, where the second restores what the first has stored.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { AuthActions, SessionActions } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { createJwt } from '@/Backend/createFakeServer';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { getTrackingConsent } from '@/Platform/Permissions/trackingConsent';
import { StartupActions } from '@/Store/StartupRedux';
import { takeLatest } from '@/Store/sagas';
import { pickSlices, startApp } from '@/Store/startApp';
import { features } from './features';
import { startUp } from './startUp';

jest.mock('@/Platform/os', () => ({ os: 'ios', osVersion: '18.0' }));
jest.mock('@/Platform/Permissions/trackingConsent', () => ({
  fetchAdvertisingId: async () => null,
  getTrackingConsent: jest.fn(),
}));

const start = () =>
  startApp(pickSlices(...features), { sagas: [takeLatest(StartupActions.startup, startUp)] });

// Without the cleared storage, a row would start with the state that an earlier row had stored.
beforeEach(async () => {
  await AsyncStorage.clear();
  jest.spyOn(Tracker, 'init').mockReturnValue(true);
});

test.each([
  ['undetermined', false],
  ['denied', true],
] as const)(
  'if the tracking prompt ends with the status "%s", it counts as answered: %s',
  async (answer, isSet) => {
    jest.mocked(getTrackingConsent).mockClear().mockResolvedValue(answer);
    const { run, getState } = await start();
    await run();
    expect(getTrackingConsent).toHaveBeenCalled();
    expect(getState().app.isIdfaSet).toBe(isSet);
  },
);

test.each([
  [
    'a member without single sign-on',
    SessionActions.loginSuccess({ account_id: 7, user_jwt: 'a' }),
    '7',
  ],
  [
    'a member with single sign-on',
    AuthActions.updateAuthToken({ authorization: createJwt({ uId: 8 }) }),
    '8',
  ],
  ['a guest', null, undefined],
])('after a restart, the push tag is correct for %s', async (_, signIn, accountId) => {
  // This first app gets no startup saga, so the startup steps don't run until the tag has been set
  // below.
  await (await startApp(pickSlices(...features))).run(signIn);
  // The device has the tag '7' before each restart. The first member keeps it, the second gets '8'
  // instead, and for the guest it is deleted.
  browserDevice.setPushTags({ accountId: '7' });
  await (await start()).run();
  expect(browserDevice.getPushTags().accountId).toBe(accountId);
});
