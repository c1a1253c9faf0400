import AsyncStorage from '@react-native-async-storage/async-storage';
import { AuthActions, SessionActions } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { token } from '@/Backend/fakeServer';
import { browserDevice } from '@/Platform/browserDevice.web';
import { trackingConsent } from '@/Platform/trackingConsent';
import { StartupActions } from '@/Store/StartupRedux';
import { startApp, stateOf } from '@/Store/startApp';
import { latest } from '@/Store/worker';
import { features } from './features';
import { startUp } from './startUp';

jest.mock('@/Platform/os', () => ({ os: 'ios', osVersion: '18.0' }));
jest.mock('@/Platform/trackingConsent', () => ({
  readAdvertisingId: async () => null,
  trackingConsent: jest.fn(),
}));

const start = () =>
  startApp(stateOf(...features), { workers: [latest(StartupActions.startup, startUp)] });

beforeEach(async () => {
  await AsyncStorage.clear();
  jest.spyOn(Tracker, 'init').mockReturnValue(true);
});

test.each([
  ['undetermined', false],
  ['denied', true],
] as const)(
  'the question about tracking that ends %s counts as asked: %s',
  async (answer, isSet) => {
    jest.mocked(trackingConsent).mockClear().mockResolvedValue(answer);
    const { run, getState } = await start();
    await run();
    expect(trackingConsent).toHaveBeenCalled();
    expect(getState().app.isIdfaSet).toBe(isSet);
  },
);

test.each([
  ['a member by phone alone', SessionActions.loginSuccess({ account_id: 7, user_jwt: 'a' }), '7'],
  ['who has signed on', AuthActions.updateAuthToken({ authorization: token({ uId: 8 }) }), '8'],
  ['a guest', null, undefined],
])('after a restart %s gets the pushes that are his', async (_, signIn, accountId) => {
  await (await startApp(stateOf(...features))).run(signIn);
  browserDevice.setPushTags({ accountId: '7' });
  await (await start()).run();
  expect(browserDevice.getPushTags().accountId).toBe(accountId);
});
