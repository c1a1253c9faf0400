/*
 * Runs the toast slice and sagas in a real store and checks which messages are on the screen as
 * fake time passes. A test calls start() to render one or more containers on one store, sends
 * actions with the dispatch function it returns, moves the clock with pass() and reads the
 * messages with shown(). The waits leave room for the 500 ms slides.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { Provider } from 'react-redux';
import { NetworkState, NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { createAppStore } from '@/Store/createAppStore';
import { ToastContainer } from './ToastContainer';
import { Toastr, ToastrActions } from './ToastrRedux';
import { toastrSagas } from './ToastrSagas';

// Use real animations instead of React Native's mocks, which end at once.
jest.mock('@/Platform/Display/nativeDriver', () =>
  jest.requireActual('@/Platform/Display/nativeDriver.web'),
);
jest.mock('react-native/Libraries/Animated/AnimatedMock', () =>
  jest.requireActual('react-native/Libraries/Animated/AnimatedImplementation'),
);

// The fake clock has to be in place before start() creates the store and renders, so that pass()
// controls each timer they set.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function start({ containers = 1 } = {}) {
  const store = createAppStore({ slices: [Toastr, NetworkState], sagas: toastrSagas });
  await render(
    <Provider store={store}>
      {Array.from({ length: containers }, (_, at) => (
        <ToastContainer key={`host ${String(at)}`} />
      ))}
    </Provider>,
  );
  // Dispatching inside act lets React finish rendering the new state before the test reads the
  // screen.
  return (action: Parameters<typeof store.dispatch>[0]) => act(() => void store.dispatch(action));
}

/**
 * The async variant also lets promise callbacks run between timers, so work that continues after
 * an awaited step isn't left behind.
 */
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
/**
 * The pattern matches any text that isn't empty, so the result has one entry for each container
 * that shows a toast, and is empty when none does.
 */
const shown = () => screen.queryAllByText(/./).map(({ props }) => props.children);

test.each([1, 2])('toasts in %d containers: one by one, for 3 s each', async (containers) => {
  const dispatch = await start({ containers });
  const onEach = (title: string) => Array(containers).fill(title);
  await dispatch(ToastrActions.addToast('一', 'SUCCESS'));
  await dispatch(ToastrActions.addToast('二', 'ERROR'));
  await dispatch(ToastrActions.addToast('三', 'SUCCESS'));
  expect(shown()).toEqual(onEach('一'));
  // The checks fall at 2900, 3200, 6300 and 9400 ms: still the first toast, then the second, the
  // third and none.
  await pass(2900);
  expect(shown()).toEqual(onEach('一'));
  await pass(300);
  expect(shown()).toEqual(onEach('二'));
  await pass(3100);
  expect(shown()).toEqual(onEach('三'));
  await pass(3100);
  expect(shown()).toEqual([]);
});

test("a tap closes a toast that is fully shown, and its timer doesn't close the next one", async () => {
  const dispatch = await start();
  await dispatch(ToastrActions.addToast('一', 'SUCCESS'));
  await dispatch(ToastrActions.addToast('二', 'SUCCESS'));
  // At this moment the toast is still sliding in, so the tap has no effect and the toast is still
  // there a second later.
  await fireEvent.press(screen.getByText('一'));
  await pass(1000);
  expect(shown()).toEqual(['一']);
  await fireEvent.press(screen.getByText('一'));
  await pass(600);
  expect(shown()).toEqual(['二']);
  // This ends 3900 ms after the start. The first toast's 3 s are over by then, while the second
  // has been up for less than 3 s and must remain.
  await pass(2300);
  expect(shown()).toEqual(['二']);
});

test('iOS announces each toast once, even if several containers show it', async () => {
  const say = jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions);
  // The mock is shared by the tests of this file, so calls from earlier tests have to be dropped
  // before counting.
  say.mockClear();
  const dispatch = await start({ containers: 2 });
  await dispatch(ToastrActions.addToast('一', 'SUCCESS'));
  await dispatch(ToastrActions.addToast('二', 'ERROR'));
  await dispatch(NetworkStateActions.updateIsConnected(false));
  await pass(10_000);
  await dispatch(NetworkStateActions.updateIsConnected(true));
  await pass(1000);
  expect(say.mock.calls.map(([text]) => text)).toEqual(['一', '二', '网络连线问题，请稍后再试']);
});

test('the network toast stays while the phone is offline', async () => {
  const dispatch = await start({ containers: 2 });
  const text = '网络连线问题，请稍后再试';
  await dispatch(NetworkStateActions.updateIsConnected(false));
  await pass(60_000);
  expect(shown()).toEqual([text, text]);
  await dispatch(NetworkStateActions.updateIsConnected(true));
  // After 200 ms the bar is still in its 500 ms slide out. Going offline again at that point has
  // to bring it back.
  await pass(200);
  await dispatch(NetworkStateActions.updateIsConnected(false));
  await pass(1000);
  expect(shown()).toEqual([text, text]);
  await dispatch(NetworkStateActions.updateIsConnected(true));
  await pass(600);
  expect(shown()).toEqual([]);
});

test('a second press of the back button extends the quit toast', async () => {
  const dispatch = await start();
  const { updateQuitAppToastState } = ToastrActions;
  await dispatch(updateQuitAppToastState('IN'));
  await pass(2000);
  await dispatch(updateQuitAppToastState('IN'));
  // Now 4400 ms have passed since the first press but only 2400 ms since the second. The next 800
  // ms make it 3200 ms, and the toast is gone.
  await pass(2400);
  expect(shown()).toEqual(['再按一次退出Vornix']);
  await pass(800);
  expect(shown()).toEqual([]);
});
