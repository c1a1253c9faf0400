import { Tracker } from '@/Analytics/Tracker';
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

test.each([
  ['undetermined', false],
  ['denied', true],
] as const)(
  'the question about tracking that ends %s counts as asked: %s',
  async (answer, isSet) => {
    jest.spyOn(Tracker, 'init').mockReturnValue(true);
    jest.mocked(trackingConsent).mockClear().mockResolvedValue(answer);
    const { run, getState } = await startApp(stateOf(...features), {
      workers: [latest(StartupActions.startup, startUp)],
    });
    await run();
    expect(trackingConsent).toHaveBeenCalled();
    expect(getState().app.isIdfaSet).toBe(isSet);
  },
);
