import { Tracker } from '@/Analytics/Tracker';
import { trackingConsent } from '@/Platform/trackingConsent';
import { createAppStore } from '@/Store/createAppStore';
import { StartupActions } from '@/Store/StartupRedux';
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
    const asked = new Promise<void>((resolve) => {
      jest.mocked(trackingConsent).mockImplementation(async () => {
        resolve();
        return answer;
      });
    });
    const { getState } = createAppStore({
      slices: features.flatMap(({ slices = [] }) => slices),
      workers: [latest(StartupActions.startup, startUp)],
    });
    await asked;
    await new Promise(setImmediate);
    expect(getState().app.isIdfaSet).toBe(isSet);
  },
);
