import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import type { PermissionStatus } from '@/Platform/Permissions/permissions';
import { createAppStore } from '@/Store/createAppStore';
import { handleNoPermission, type PromptRequest } from './handleNoPermission';
import { PermissionPrompt } from './PermissionPrompt';
import { Permissions } from './PermissionRedux';

jest.mock('@/Platform/appState', () => jest.requireActual('@/Platform/appState.web'));

beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

async function start(photo: PermissionStatus) {
  browserDevice.setPermission('photo', photo);
  browserDevice.setPermission('notification', 'blocked');
  const store = createAppStore({ slices: [{ ...Permissions, stored: undefined }], sagas: [] });
  await render(
    <Provider store={store}>
      <PermissionPrompt />
    </Provider>,
  );
  /** How often the feature was told to look again, right after it has asked. */
  const ask = async (request: Partial<PromptRequest> = {}) => {
    const callbackAfterPrompt = jest.fn();
    await act(async () => {
      handleNoPermission({
        permissionType: 'photo',
        requester: 'Avatar',
        callbackAfterPrompt,
        ...request,
      });
    });
    return callbackAfterPrompt;
  };
  return { ask, records: () => store.getState().permission.latestRequestRecords };
}

const card = () => screen.queryByText('允许 Vornix 取用你的相片');
const press = (text: string) => fireEvent.press(screen.getByText(text));
const comeBack = () =>
  act(async () => {
    browserDevice.setAppState('background');
    browserDevice.setAppState('active');
  });

test('as long as the system asks itself no card is shown; its answer ends the episode', async () => {
  const { ask, records } = await start('denied');
  expect(await ask()).toHaveBeenCalledTimes(1);
  expect(card()).toBeNull();
  expect(records()).toEqual({ photo: { Avatar: 0 } });
});

test('the card stays until the reader comes back with the permission; who asks meanwhile is answered', async () => {
  const { ask, records } = await start('blocked');
  const first = await ask();
  await press('前往设定');
  await comeBack();
  expect(await ask({ requester: 'Album' })).toHaveBeenCalledTimes(1);
  expect(card()).not.toBeNull();
  expect(first).not.toHaveBeenCalled();

  browserDevice.setPermission('photo', 'granted');
  await comeBack();
  expect(card()).toBeNull();
  expect(first).toHaveBeenCalledTimes(1);
  expect(records()).toEqual({ photo: { Avatar: 0 } });
});

test('who puts it off is left in peace by that feature for a week, unless it cannot do without', async () => {
  const { ask } = await start('blocked');
  const isAsked = async (request?: Partial<PromptRequest>) => {
    await ask(request);
    if (!card()) return false;
    await press('稍后再说');
    return true;
  };
  const DAY = 24 * 60 * 60 * 1000;
  expect(await isAsked()).toBe(true);
  jest.setSystemTime(7.9 * DAY);
  expect(await isAsked()).toBe(false);
  expect(await isAsked({ requester: 'Album' })).toBe(true);
  jest.setSystemTime(8 * DAY);
  expect(await isAsked()).toBe(true);
  expect(await isAsked({ required: true })).toBe(true);
  // The clock was ahead, and has been set right.
  jest.setSystemTime(0);
  expect(await isAsked()).toBe(true);
});

test('where there is nothing to show, the next one is asked all the same', async () => {
  const { ask } = await start('blocked');
  expect(await ask({ permissionType: 'notification' })).toHaveBeenCalledTimes(1);
  await ask();
  expect(card()).not.toBeNull();
});
