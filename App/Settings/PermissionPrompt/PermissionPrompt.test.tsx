/*
 * Tests the path from `handleNoPermission` through the mounted `PermissionPrompt` to the dialog
 * and the stored records. The device is simulated by `browserDevice`, whose permission and app
 * state the tests change between steps. Time is simulated as well, so the waiting period can be
 * tested to the fraction of a day.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import type { PermissionStatus } from '@/Platform/Permissions/permissions';
import { createAppStore } from '@/Store/createAppStore';
import { handleNoPermission, type PromptRequest } from './handleNoPermission';
import { PermissionPrompt } from './PermissionPrompt';
import { Permissions } from './PermissionRedux';

jest.mock('@/Platform/appState', () => jest.requireActual('@/Platform/appState.web'));

// The clock starts at 0, which is why the tests expect records such as `{ photo: { Avatar: 0 } }`.
beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

/**
 * `notification` is always blocked, because the last test needs a blocked permission that has no
 * entry in `PERMISSION_INFO`.
 */
async function start(photo: PermissionStatus) {
  browserDevice.setPermission('photo', photo);
  browserDevice.setPermission('notification', 'blocked');
  const store = createAppStore({ slices: [{ ...Permissions, stored: undefined }], sagas: [] });
  await render(
    <Provider store={store}>
      <PermissionPrompt />
    </Provider>,
  );
  // The async `act` lets the handler's pending promises run before the callback is returned. If
  // the dialog is open by then, the callback has not been called yet.
  const request = async (options: Partial<PromptRequest> = {}) => {
    const callbackAfterPrompt = jest.fn();
    await act(async () => {
      handleNoPermission({
        permissionType: 'photo',
        requester: 'Avatar',
        callbackAfterPrompt,
        ...options,
      });
    });
    return callbackAfterPrompt;
  };
  return { request, getRecords: () => store.getState().permission.latestRequestRecords };
}

const getDialog = () => screen.queryByText('允许 Vornix 取用你的相片');
const press = (text: string) => fireEvent.press(screen.getByText(text));
/**
 * The dialog checks the permission again only when the state becomes `active`, so the app has to
 * leave the foreground first.
 */
const returnToApp = () =>
  act(async () => {
    browserDevice.setAppState('background');
    browserDevice.setAppState('active');
  });

test('if the system prompt is available, the dialog is not shown', async () => {
  const { request, getRecords } = await start('denied');
  expect(await request()).toHaveBeenCalledTimes(1);
  expect(getDialog()).toBeNull();
  expect(getRecords()).toEqual({ photo: { Avatar: 0 } });
});

test('the dialog stays open until the permission is granted; further requests return at once', async () => {
  const { request, getRecords } = await start('blocked');
  const first = await request();
  await press('前往设定');
  await returnToApp();
  // The second request gets its callback at once while the first still waits. It leaves no record,
  // as the last expectation of this test shows.
  expect(await request({ requester: 'Album' })).toHaveBeenCalledTimes(1);
  expect(getDialog()).not.toBeNull();
  expect(first).not.toHaveBeenCalled();

  browserDevice.setPermission('photo', 'granted');
  await returnToApp();
  expect(getDialog()).toBeNull();
  expect(first).toHaveBeenCalledTimes(1);
  expect(getRecords()).toEqual({ photo: { Avatar: 0 } });
});

test('a feature shows the dialog once a week, unless it requires the permission', async () => {
  const { request } = await start('blocked');
  const isDialogShown = async (options?: Partial<PromptRequest>) => {
    await request(options);
    if (!getDialog()) return false;
    await press('稍后再说');
    return true;
  };
  const DAY = 24 * 60 * 60 * 1000;
  expect(await isDialogShown()).toBe(true);
  // The limit is more than 7 days: 7.9 days must not pass it, but 8 days must.
  jest.setSystemTime(7.9 * DAY);
  expect(await isDialogShown()).toBe(false);
  // Each feature has its own record, so the prompt for `Avatar` doesn't delay the one for `Album`.
  expect(await isDialogShown({ requester: 'Album' })).toBe(true);
  jest.setSystemTime(8 * DAY);
  expect(await isDialogShown()).toBe(true);
  // `Avatar` was recorded a moment ago at day 8, so only `required` can let this request through.
  expect(await isDialogShown({ required: true })).toBe(true);
  // The time of the last prompt can be in the future, if the device's clock was wrong and has been corrected.
  jest.setSystemTime(0);
  expect(await isDialogShown()).toBe(true);
});

test('a permission without a dialog does not block the next request', async () => {
  const { request } = await start('blocked');
  expect(await request({ permissionType: 'notification' })).toHaveBeenCalledTimes(1);
  // The dialog appears only if the request before it has released the lock.
  await request();
  expect(getDialog()).not.toBeNull();
});
