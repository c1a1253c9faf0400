/*
 * Tests `disablePushIfBlocked` on a real store with a mocked permission status. The three checks
 * share one app, so their order matters: each starts from the setting that the previous one left.
 */
import { getPermissionStatus } from '@/Platform/Permissions/permissions';
import { startApp } from '@/Store/startApp';
import { settings } from './feature';
import { disablePushIfBlocked } from './pushPreference';

jest.mock('@/Platform/Permissions/permissions', () => ({ getPermissionStatus: jest.fn() }));

test('push notifications are disabled only if the system blocks them', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const app = await startApp(settings);
  const isEnabledAfter = async (status: ReturnType<typeof getPermissionStatus>) => {
    jest.mocked(getPermissionStatus).mockReturnValueOnce(status);
    await disablePushIfBlocked(app);
    return app.getState().userSetting.isPushEnabled;
  };
  // An unavailable status keeps the initial `true`. The last check shows that a granted permission
  // doesn't turn the setting on again after it was disabled.
  expect(await isEnabledAfter(Promise.reject(new Error('unavailable')))).toBe(true);
  expect(await isEnabledAfter(Promise.resolve('blocked'))).toBe(false);
  expect(await isEnabledAfter(Promise.resolve('granted'))).toBe(false);
});
