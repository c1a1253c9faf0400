/*
 * Runs the popup hook against a real store with fake timers, to check when and how often it
 * dispatches the redirect. Each call of the helper builds its own store, renders the hook and
 * opens the success popup, which starts the countdown. The tests then move the clock, press the
 * button or unmount the hook, and read the outcome from the store and the redirect spy.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { App } from '@/Backend/AppRedux';
import { PopUpAlert } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { Toastr } from '@/Components/Toasts/ToastrRedux';
import { Navigation } from '@/Navigation/NavigationRedux';
import { useScreen } from '@/Navigation/useNavigation';
import { createAppStore } from '@/Store/createAppStore';
import { Auth } from '../../Sso/AuthRedux';
import { Session, SessionActions } from '../SessionRedux';
import { useAccountMergePopup } from './useAccountMergePopup';

jest.mock('@/Navigation/useNavigation', () => ({ useScreen: jest.fn() }));
jest.mock('@/Analytics/Tracker', () => ({ Tracker: { trackEvent: jest.fn() } }));

beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function merge() {
  const onRedirect = jest.fn();
  const store = createAppStore({
    slices: [Auth, App, Session, Navigation, PopUpAlert, Toastr],
    sagas: [],
    middlewares: [
      () => (next) => (action) => {
        // No sagas run here, so the redirect is observed as a dispatched action. Passing it on
        // with next keeps the reducers working.
        if ((action as { type: string }).type === SessionActions.redirectLogin.type) onRedirect();
        return next(action);
      },
    ],
  });
  // The hook redirects only while its screen is focused, so the mocked screen takes the key of the
  // current route.
  const key = store.getState().navigation.currentRouteKey ?? '';
  jest.mocked(useScreen).mockReturnValue({
    key,
    routeName: 'VerifyPhoneNumber',
    params: {},
    setParams: jest.fn(),
  });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const { result, unmount } = await renderHook(useAccountMergePopup, { wrapper });
  await act(() => result.current.showSuccessPopup());
  const popUp = () => store.getState().popUpAlert;
  expect(popUp().isOpen).toBe(true);
  const advanceTime = (time: number) => act(() => jest.advanceTimersByTime(time));
  const toast = () => store.getState().toastr.currentMessage.message?.title;
  return { onRedirect, popUp, toast, advanceTime, unmount };
}

test('after a merge the app navigates once, automatically or when the user closes the popup', async () => {
  const automatic = await merge();
  await automatic.advanceTime(4999);
  expect(automatic.onRedirect).not.toHaveBeenCalled();
  await automatic.advanceTime(10_000);
  expect(automatic.onRedirect).toHaveBeenCalledTimes(1);
  expect(automatic.popUp().isOpen).toBe(false);

  const pressed = await merge();
  // Pressing at 4900 replaces the countdown of 5000 with one of 300, due at 5200. At 5100 the old
  // timer would already have fired, so no redirect yet proves that it was cleared.
  await pressed.advanceTime(4900);
  pressed.popUp().onPressPositive?.func?.();
  await pressed.advanceTime(200);
  expect(pressed.onRedirect).not.toHaveBeenCalled();
  await pressed.advanceTime(10_000);
  expect(pressed.onRedirect).toHaveBeenCalledTimes(1);
});

test('if the screen closes, a toast replaces the popup and the app does not navigate', async () => {
  const { onRedirect, popUp, toast, advanceTime, unmount } = await merge();
  // The timer is still pending here, which is what makes the cleanup close the popup and add the
  // toast.
  await unmount();
  expect(popUp().isOpen).toBe(false);
  expect(toast()).toBe('恭喜你！你已成功合併帐户。');
  await advanceTime(10_000);
  expect(onRedirect).not.toHaveBeenCalled();
});
