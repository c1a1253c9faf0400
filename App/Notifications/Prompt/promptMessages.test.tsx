/*
 * Tests prompt messages from PromptMessageManager through the rendered component to the tracked
 * events. The animations run on fake timers, so each test moves the clock by hand and checks which
 * cards are still on screen. The tests cover a missing host, automatic closing and two stacked
 * messages with buttons.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { AuthActions } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { features } from '@/Shell/features';
import { pickSlices, startApp } from '@/Store/startApp';
import { PromptMessage } from './PromptMessage';
import {
  type PromptMessage as PromptMessageData,
  PromptMessageManager,
} from './PromptMessageManager';

// Run the animations with their real duration, as on a phone.
jest.mock('@/Platform/Display/nativeDriver', () =>
  jest.requireActual('@/Platform/Display/nativeDriver.web'),
);
// Replaces React Native's animation mock with the real implementation, because the close delay
// starts only after the slide-in has finished.
jest.mock('react-native/Libraries/Animated/AnimatedMock', () =>
  jest.requireActual('react-native/Libraries/Animated/AnimatedImplementation'),
);

// Starts each test with empty storage, so no saved state carries over from the previous one.
beforeEach(async () => {
  await AsyncStorage.clear();
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/**
 * Longer than the manager's 200 ms, so one step is enough for a whole slide with some margin.
 */
const SLIDE_DURATION = 250;
/**
 * The async variant also lets promises settle between timers, and act applies the resulting state
 * updates before the next check.
 */
const advanceTime = (milliseconds: number) =>
  act(() => jest.advanceTimersByTimeAsync(milliseconds));
const show = (message: PromptMessageData) =>
  act(() => {
    const created = PromptMessageManager.create(message);
    if (created) PromptMessageManager.show(created);
  });

async function start() {
  const { actions, ...store } = await startApp(pickSlices(...features));
  // The account ID appears in the tracked fields as 7.
  store.dispatch(AuthActions.updateAccountId('7'));
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReturnValue(undefined);
  await render(
    <Provider store={store}>
      <PromptMessage />
    </Provider>,
  );
  // Keeps only the category, the action and the ga string of each call, in the order of sending.
  const getTrackedEvents = () =>
    trackEvent.mock.calls.map(([category, action, payload]) => [category, action, payload?.ga]);
  return { actions, getTrackedEvents };
}

// Without a host, getMessageId returns 0, which create turns into null.
test('without a mounted `PromptMessage`, no message is created', () => {
  expect(PromptMessageManager.create({})).toBeNull();
});

test.each([
  { autoDismissDuration: undefined, duration: 4000 },
  { autoDismissDuration: 1500, duration: 1500 },
  { autoDismissDuration: 1, duration: 4000 },
])(
  'with autoDismissDuration $autoDismissDuration, a message closes after $duration ms',
  async ({ duration, ...message }) => {
    const { getTrackedEvents } = await start();
    await show({ ...message, id: 'tide', contents: { zh_hk: '大潮' } });
    await fireEvent.press(screen.getByText('大潮'));
    expect(screen.queryByRole('button')).toBeNull();
    // The delay counts from the end of the slide-in. With 1500 ms, closing starts at about 1700 ms
    // and ends at about 1900 ms, so the card is still there at 1500 and gone at 2000.
    await advanceTime(duration);
    expect(screen.getByText('大潮')).toBeOnTheScreen();
    await advanceTime(SLIDE_DURATION);
    await advanceTime(SLIDE_DURATION);
    expect(screen.queryByText('大潮')).toBeNull();
    // Values are joined by slashes and null becomes empty, so the link, image, button text and
    // button ID leave four empty places before the duration.
    const fields = `大潮/////${duration}/1/tide/1/7/00000`;
    expect(getTrackedEvents()).toEqual([
      ['prompt_message', 'reach', fields],
      ['prompt_message', 'click_body', fields],
    ]);
  },
);

test('a button closes its message, but not the one below', async () => {
  const { actions, getTrackedEvents } = await start();
  const url = 'zabro://article?id=1001';
  await show({ autoDismiss: false, contents: { zh_hk: '停电通知' } });
  await show({ autoDismiss: false, contents: { zh_hk: '大潮' }, url, imageUrl: '/tide.webp' });
  // Without automatic closing there is no timer, so both cards must still be open after a minute.
  await advanceTime(60_000);
  expect(screen.getAllByText('关闭')).toHaveLength(2);

  await fireEvent.press(screen.getByText('前往'));
  await advanceTime(SLIDE_DURATION);
  expect(screen.queryByText('大潮')).toBeNull();
  expect(actions).toContainEqual(expect.objectContaining({ url }));

  // Only one close button is left now, so this query finds the card below.
  await fireEvent.press(screen.getByText('关闭'));
  await advanceTime(SLIDE_DURATION);
  expect(screen.queryByText('停电通知')).toBeNull();
  // Skips the two reach events that were sent when the messages appeared.
  expect(getTrackedEvents().slice(2)).toEqual([
    ['prompt_message', 'click_button', `大潮/${url}//tide.webp/前往/2/-1/2//3/7/00000`],
    ['prompt_message', 'click_button', '停电通知///关闭/1/-1/1//2/7/00000'],
  ]);
});
