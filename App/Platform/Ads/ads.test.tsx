/*
 * Tests the phone ad components against a fake ads SDK, so no real ad is requested. The fake
 * banner is a plain view on which the tests fire SDK events, while the listeners of an
 * interstitial are stored by event type for the tests to call. The mocks are shared by the tests
 * and only `onAppEvent` is reset before each one, so the call counts of the others can depend on
 * test order.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { Ref } from 'react';
import { AppState } from 'react-native';
import { windowSize } from '../Display/windowSize';
import { BannerAd, InterstitialAd } from './ads';

// `jest.setup.ts` replaces this module with `ads.web.tsx`, but this file tests the phone version.
jest.unmock('@/Platform/Ads/ads');

/**
 * Jest hoists `jest.mock` above these constants, and its factory may refer to them only because
 * their names start with `mock`. A later listener for the same event type replaces the earlier
 * one.
 */
const mockListeners = new Map<string, (event?: object) => void>();
const mockLoad = jest.fn();
const mockShow = jest.fn(async () => {});
jest.mock('react-native-google-mobile-ads', () => {
  const { View } = jest.requireActual('react-native');
  const { useImperativeHandle } = jest.requireActual('react');
  return {
    __esModule: true,
    default: () => ({ initialize: async () => {} }),
    AdEventType: { LOADED: 'loaded', OPENED: 'opened', CLOSED: 'closed', ERROR: 'error' },
    GAMAdEventType: { APP_EVENT: 'appEvent' },
    GAMBannerAd({ ref, ...props }: { ref: Ref<object> }) {
      useImperativeHandle(ref, () => ({ load: mockLoad }));
      return <View testID="ad" {...props} />;
    },
    GAMInterstitialAd: {
      createForAdRequest: () => ({
        addAdEventListener: (type: string, listener: () => void) =>
          mockListeners.set(type, listener),
        load: () => {},
        show: mockShow,
        destroy: () => {},
      }),
    },
  };
});

const onAppEvent = jest.fn();
const ad = {
  request: { adUnitId: '/1/a', customParams: {}, server: '' },
  label: '',
  onAdLoaded: () => {},
  onAdFailedToLoad: () => {},
  onAppEvent,
};
const banner = { ...ad, sizes: [[300, 250]] as const, playVideo: false };

beforeEach(() => onAppEvent.mockReset());

test('a banner can trigger one action per touch, and none without a recent touch', async () => {
  jest.useFakeTimers();
  await render(<BannerAd {...banner} />);
  const sendEvent = (name = 'action') =>
    fireEvent(screen.getByTestId('ad'), 'appEvent', { name, data: 'a' });
  await sendEvent();
  expect(onAppEvent).not.toHaveBeenCalled();
  await fireEvent(screen.getByTestId('ad'), 'touchEnd');
  // This event isn't an action, so it must leave the touch unused. The next action then uses it up
  // and the one after that is ignored.
  await sendEvent('resize');
  await sendEvent();
  await sendEvent();
  await fireEvent(screen.getByTestId('ad'), 'touchEnd');
  // The second touch is too old after 5 seconds, so the last action is ignored too and one call
  // remains.
  jest.advanceTimersByTime(5000);
  await sendEvent();
  expect(onAppEvent.mock.calls).toEqual([[{ name: 'action', info: 'a' }]]);
  jest.useRealTimers();
});

test('a fluid ad is as wide as the window', async () => {
  await render(<BannerAd {...banner} sizes={[]} />);
  expect(screen.getByTestId('ad').props.sizes).toEqual(['FLUID']);
  // The component takes the shorter side of the window, so this holds only while the test window
  // isn't wider than it is tall.
  expect(screen.root).toHaveStyle({ width: windowSize.width });
});

test.each([
  [9, 0],
  [11, 1],
])('after %d minutes in the background, iOS reloads %d ads', async (minutes, loads) => {
  jest.useFakeTimers();
  const listen = jest.spyOn(AppState, 'addEventListener');
  await render(<BannerAd {...banner} />);
  const changeAppState = (state: 'active' | 'inactive' | 'background') =>
    listen.mock.lastCall?.[1](state);
  mockLoad.mockReset();
  // The absence counts from this first change. The "inactive" on the way back must not restart it,
  // and the second "active" must not load the ad again.
  changeAppState('inactive');
  changeAppState('background');
  jest.advanceTimersByTime(minutes * 60 * 1000);
  changeAppState('inactive');
  changeAppState('active');
  changeAppState('active');
  expect(mockLoad).toHaveBeenCalledTimes(loads);
  jest.useRealTimers();
});

test('an action of an interstitial runs after the user has closed the ad', async () => {
  const onAdClosed = jest.fn();
  await render(
    <InterstitialAd {...ad} closeLabel="" onAdOpened={() => {}} onAdClosed={onAdClosed} />,
  );
  const event = { name: 'action', data: 'a' };
  mockListeners.get('appEvent')?.(event);
  mockListeners.get('opened')?.();
  mockListeners.get('appEvent')?.(event);
  expect(onAppEvent).not.toHaveBeenCalled();
  mockListeners.get('closed')?.();
  expect(onAppEvent).toHaveBeenLastCalledWith({ name: 'action', info: 'a' });
  expect(onAdClosed).toHaveBeenCalledTimes(1);
});

test('an interstitial that loads in the background is reported as failed instead of being shown', async () => {
  const onAdFailedToLoad = jest.fn();
  const callbacks = { onAdOpened() {}, onAdClosed() {}, onAdFailedToLoad };
  await render(<InterstitialAd {...ad} {...callbacks} closeLabel="" />);
  for (const state of ['active', 'background'] as const) {
    // The first pass shows the ad. The second must leave the count at 1 and report a failure
    // instead.
    AppState.currentState = state;
    mockListeners.get('loaded')?.();
    expect(mockShow).toHaveBeenCalledTimes(1);
  }
  expect(onAdFailedToLoad).toHaveBeenCalledTimes(1);
});
