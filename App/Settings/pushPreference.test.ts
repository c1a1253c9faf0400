import { getPermissionStatus } from '@/Platform/Permissions/permissions';
import { startApp } from '@/Store/startApp';
import { settings } from './feature';
import { checkPushEnabled } from './pushPreference';

jest.mock('@/Platform/Permissions/permissions', () => ({ getPermissionStatus: jest.fn() }));

test('only a "no" of the system switches the pushes of a reader off', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const app = await startApp(settings);
  const isOnAfter = async (answer: ReturnType<typeof getPermissionStatus>) => {
    jest.mocked(getPermissionStatus).mockReturnValueOnce(answer);
    await checkPushEnabled(app);
    return app.getState().userSetting.isPushEnabled;
  };
  expect(await isOnAfter(Promise.reject(new Error('no answer')))).toBe(true);
  expect(await isOnAfter(Promise.resolve('blocked'))).toBe(false);
  expect(await isOnAfter(Promise.resolve('granted'))).toBe(false);
});
