/*
 * Covers the success path of the merge hook, from the opened popup to a single redirect or, after
 * an early unmount, a toast. The helper returns readers that fetch the popup and toast from the
 * store on every call, so assertions see the state after each time step.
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
import { Auth } from '../../SignOn/AuthRedux';
import { Session, SessionActions } from '../SessionRedux';
import { useMergeResult } from './useMergeResult';

jest.mock('@/Navigation/useNavigation', () => ({ useScreen: jest.fn() }));
jest.mock('@/Analytics/Tracker', () => ({ Tracker: { trackEvent: jest.fn() } }));

// The fake clock must be installed before the hook calls setTimeout, or advancing the time would
// not reach its timer.
beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function merge() {
  const ends = jest.fn();
  const store = createAppStore({
    slices: [Auth, App, Session, Navigation, PopUpAlert, Toastr],
    sagas: [],
    middlewares: [
      () => (next) => (action) => {
        if ((action as { type: string }).type === SessionActions.redirectLogin.type) ends();
        return next(action);
      },
    ],
  });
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
  const { result, unmount } = await renderHook(useMergeResult, { wrapper });
  // Opening the popup dispatches to the store and starts the 5000 ms timer, so later time steps
  // count from here.
  await act(() => result.current.showSuccessPopup());
  const popUp = () => store.getState().popUpAlert;
  expect(popUp().isOpen).toBe(true);
  const pass = (time: number) => act(() => jest.advanceTimersByTime(time));
  const toast = () => store.getState().toastr.currentMessage.message?.title;
  return { ends, popUp, toast, pass, unmount };
}

test('after a merge the reader goes on by himself or after a while, but once', async () => {
  const alone = await merge();
  await alone.pass(4999);
  expect(alone.ends).not.toHaveBeenCalled();
  // The first millisecond of this step reaches 5000 and fires the timer. The rest of the 10
  // seconds would expose a second redirect.
  await alone.pass(10_000);
  expect(alone.ends).toHaveBeenCalledTimes(1);
  expect(alone.popUp().isOpen).toBe(false);

  const pressed = await merge();
  await pressed.pass(4900);
  // Calls the button's handler straight from the store, since no popup component is rendered. It
  // restarts the timer with 300 ms and does not redirect by itself.
  pressed.popUp().onPressPositive?.func?.();
  await pressed.pass(200);
  expect(pressed.ends).not.toHaveBeenCalled();
  await pressed.pass(10_000);
  expect(pressed.ends).toHaveBeenCalledTimes(1);
});

test('a screen that has closed leaves the news in a line, and sends nobody back any more', async () => {
  const { ends, popUp, toast, pass, unmount } = await merge();
  await unmount();
  expect(popUp().isOpen).toBe(false);
  // The toast holds only the first line of the success message, because the text is split at line
  // breaks.
  expect(toast()).toBe('恭喜你！你已成功合併帐户。');
  // Runs well past the 5000 ms at which the timer would have fired, had the unmount not cleared
  // it.
  await pass(10_000);
  expect(ends).not.toHaveBeenCalled();
});
