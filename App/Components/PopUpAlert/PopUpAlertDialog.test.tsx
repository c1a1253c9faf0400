/*
 * Checks the alert dialog against a real store, from opening through pressing to closing. `start`
 * renders the dialog under a `Provider` and returns the store with an `open` helper. The tests
 * then press buttons or go back, and read the result from the state, the screen and the mocked
 * tracker. Fake timers hold back the delayed part of a press until a test advances them.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { Tracker } from '@/Analytics/Tracker';
import { Navigation } from '@/Navigation/NavigationRedux';
import { createAppStore } from '@/Store/createAppStore';
import { defineSlice } from '@/Store/slice';
import { PopUpAlertDialog } from './PopUpAlertDialog';
import { PopUpAlert, PopUpAlertActions, type PopUpAlertProps } from './PopUpAlertRedux';

jest.mock('@/Analytics/Tracker', () => ({ Tracker: { fire: jest.fn() } }));
// The browser version of the back button lets `browserDevice.back()` reach the dialog in these
// tests.
jest.mock('@/Platform/Input/backButton', () =>
  jest.requireActual('@/Platform/Input/backButton.web'),
);
const { browserDevice, device } = jest.requireActual('@/Platform/BrowserOnly/browserDevice.web');

/**
 * Collects names in order, so a test can tell whether and when a button's action reached the
 * store.
 */
const Visits = defineSlice(
  { key: 'visits', initial: [] as string[], resetOn: 'nothing' },
  (on) => ({
    visit: on(
      (name: string) => ({ name }),
      (state, { name }) => [...state, name],
    ),
  }),
);

beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(Tracker.fire).mockClear();
});
afterEach(() => jest.useRealTimers());

async function start() {
  const store = createAppStore({ slices: [Navigation, PopUpAlert, Visits], sagas: [] });
  await render(
    <Provider store={store}>
      <PopUpAlertDialog />
    </Provider>,
  );
  return {
    store,
    open: (props: PopUpAlertProps) =>
      act(() => void store.dispatch(PopUpAlertActions.openPopUpAlert(props))),
  };
}

test('a button calls its callback, closes the alert, and dispatches its action after the animation', async () => {
  const { store, open } = await start();
  // The expectation inside the callback checks the order: the alert must still be open when `func`
  // runs.
  const func = jest.fn(() => expect(store.getState().popUpAlert.isOpen).toBe(true));
  await open({
    message: '绑定手机号码',
    positiveText: '绑定',
    onShowEventTrackParams: { event: 'shown', eventParams: 1 },
    onPressPositive: {
      func,
      action: Visits.Actions.visit('phone'),
      eventTrackParams: { event: 'bind', eventParams: { from: 'me' } },
    },
  });
  expect(Tracker.fire).toHaveBeenLastCalledWith('shown', 1);

  await fireEvent.press(screen.getByText('绑定'));
  expect(func).toHaveBeenCalledTimes(1);
  // Opened before the delay is over, to show that the pending action of the first alert survives a
  // second one.
  await open({ positiveText: '另一个' });
  expect(store.getState()).toHaveProperty('visits', []);
  // This is enough only while `MODAL_ANIMATION + 100` is at most 300.
  await act(() => jest.advanceTimersByTime(300));
  expect(store.getState()).toHaveProperty('visits', ['phone']);
  expect(Tracker.fire).toHaveBeenLastCalledWith('bind', { from: 'me' });
  expect(screen.getByText('另一个')).toBeOnTheScreen();
  expect(screen.queryByText('绑定手机号码')).toBeNull();
});

test('the back button closes only cancelable alerts', async () => {
  const { store, open } = await start();
  const isOpen = () => store.getState().popUpAlert.isOpen;
  const quit = jest.spyOn(device, 'quit').mockImplementation(() => {});
  await open({ onCancelEventTrackParams: { event: 'cancelled' } });
  await act(() => browserDevice.back());
  expect(isOpen()).toBe(true);

  // Merges into the open alert, so the cancel event from the first `open` is still set.
  await open({ cancelable: true });
  await act(() => browserDevice.back());
  expect(isOpen()).toBe(false);
  expect(Tracker.fire).toHaveBeenCalledWith('cancelled', undefined);
  expect(quit).not.toHaveBeenCalled();

  // With no alert open, the back press goes on to the device.
  await act(() => browserDevice.back());
  expect(quit).toHaveBeenCalled();
});
