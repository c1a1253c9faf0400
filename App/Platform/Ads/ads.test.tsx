import { fireEvent, render, screen } from '@testing-library/react-native';
import type { Ref } from 'react';
import { AppState } from 'react-native';
import { windowSize } from '../Display/windowSize';
import { BannerAd, InterstitialAd } from './ads';

// Here the phone's own are wanted.
jest.unmock('@/Platform/Ads/ads');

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

test('a banner opens one thing after a touch, and nothing without one', async () => {
  jest.useFakeTimers();
  await render(<BannerAd {...banner} />);
  const speak = (name = 'action') =>
    fireEvent(screen.getByTestId('ad'), 'appEvent', { name, data: 'a' });
  await speak();
  expect(onAppEvent).not.toHaveBeenCalled();
  await fireEvent(screen.getByTestId('ad'), 'touchEnd');
  await speak('resize');
  await speak();
  await speak();
  await fireEvent(screen.getByTestId('ad'), 'touchEnd');
  jest.advanceTimersByTime(5000);
  await speak();
  expect(onAppEvent.mock.calls).toEqual([[{ name: 'action', info: 'a' }]]);
  jest.useRealTimers();
});

test('an ad that chooses its height has the width of the window', async () => {
  await render(<BannerAd {...banner} sizes={[]} />);
  expect(screen.getByTestId('ad').props.sizes).toEqual(['FLUID']);
  expect(screen.root).toHaveStyle({ width: windowSize.width });
});

test.each([
  [9, 0],
  [11, 1],
])('after %d minutes away, an iPhone loads %d ads anew', async (minutes, loads) => {
  jest.useFakeTimers();
  const listen = jest.spyOn(AppState, 'addEventListener');
  await render(<BannerAd {...banner} />);
  const turn = (state: 'active' | 'inactive' | 'background') => listen.mock.lastCall?.[1](state);
  mockLoad.mockReset();
  turn('inactive');
  turn('background');
  jest.advanceTimersByTime(minutes * 60 * 1000);
  turn('inactive');
  turn('active');
  turn('active');
  expect(mockLoad).toHaveBeenCalledTimes(loads);
  jest.useRealTimers();
});

test('what a full-screen ad wants to open waits until the reader closes it', async () => {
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

test('a full-screen ad that comes at rest is not shown: it has failed', async () => {
  const onAdFailedToLoad = jest.fn();
  const told = { onAdOpened() {}, onAdClosed() {}, onAdFailedToLoad };
  await render(<InterstitialAd {...ad} {...told} closeLabel="" />);
  for (const state of ['active', 'background'] as const) {
    AppState.currentState = state;
    mockListeners.get('loaded')?.();
    expect(mockShow).toHaveBeenCalledTimes(1);
  }
  expect(onAdFailedToLoad).toHaveBeenCalledTimes(1);
});
