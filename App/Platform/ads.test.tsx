/*
 * Plays the part of the ad library, and for the browser that of the server and the window, to see
 * when an ad's events reach onAppEvent. The library's mock shows a banner as a plain view and
 * leaves an interstitial's listeners in a shared map, from which a test can call them. The browser
 * test collects the window's listeners in a list of its own.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { fakeServer } from '@/Backend/fakeServer';
import { BannerAd, InterstitialAd } from './ads';
import { BannerAd as BrowserBannerAd } from './ads.web';

// Here the phone's own are wanted.
jest.unmock('@/Platform/ads');

/**
 * Holds one listener for each event type; a later one replaces it. Jest lets a mock factory use
 * outside variables only if their names begin with "mock".
 */
const mockListeners = new Map<string, (event?: object) => void>();
jest.mock('react-native-google-mobile-ads', () => {
  const { View } = jest.requireActual('react-native');
  return {
    __esModule: true,
    // The real module calls initialize and catch while it loads, so this has to give a promise.
    default: () => ({ initialize: async () => {} }),
    AdEventType: { LOADED: 'loaded', OPENED: 'opened', CLOSED: 'closed', ERROR: 'error' },
    GAMAdEventType: { APP_EVENT: 'appEvent' },
    // All props land on the view, so fireEvent finds onAppEvent under the name "appEvent".
    GAMBannerAd: (props: object) => <View testID="ad" {...props} />,
    GAMInterstitialAd: {
      createForAdRequest: () => ({
        addAdEventListener: (type: string, listener: () => void) =>
          mockListeners.set(type, listener),
        load: () => {},
        destroy: () => {},
      }),
    },
  };
});

const onAppEvent = jest.fn();
const ad = {
  request: { adUnitId: '/1/a', customParams: {}, server: 'https://ads.example/api/ADS' },
  label: '',
  onAdLoaded: () => {},
  onAdFailedToLoad: () => {},
  onAppEvent,
};
const banner = { ...ad, sizes: [[300, 250]] as const, playVideo: false };

beforeEach(() => onAppEvent.mockReset());

test('a banner is heard only right after a touch', async () => {
  jest.useFakeTimers();
  await render(<BannerAd {...banner} />);
  const speak = () =>
    fireEvent(screen.getByTestId('ad'), 'appEvent', { name: 'action', data: 'a' });
  await speak();
  expect(onAppEvent).not.toHaveBeenCalled();
  await fireEvent(screen.getByTestId('ad'), 'touchEnd');
  await speak();
  // Five seconds later the touch must no longer count: of the three events only the second is in
  // the list.
  jest.advanceTimersByTime(5000);
  await speak();
  expect(onAppEvent.mock.calls).toEqual([[{ name: 'action', info: 'a' }]]);
  jest.useRealTimers();
});

test('a full-screen ad is not heard before the reader sees it', async () => {
  await render(
    <InterstitialAd {...ad} closeLabel="" onAdOpened={() => {}} onAdClosed={() => {}} />,
  );
  const event = { name: 'action', data: 'a' };
  mockListeners.get('appEvent')?.(event);
  expect(onAppEvent).not.toHaveBeenCalled();
  mockListeners.get('opened')?.();
  mockListeners.get('appEvent')?.(event);
  expect(onAppEvent).toHaveBeenCalledTimes(1);
});

test('in the browser too an ad is heard only after a touch', async () => {
  fakeServer(() => ({ body: { width: 300, height: 250, html: '' } }));
  const listeners: ((message: object) => void)[] = [];
  const userActivation = { isActive: false };
  Object.assign(window, {
    addEventListener: (_: string, listener: () => void) => listeners.push(listener),
    removeEventListener: () => {},
  });
  Object.assign(navigator, { userActivation });
  await render(<BrowserBannerAd {...banner} />);
  // The frame comes only after the fetched answer. Without this wait there would be no listener
  // yet, and the first expectation would prove nothing.
  await act(() => new Promise((resolve) => setImmediate(resolve)));
  const speak = () => {
    // The message has no source, and the frame rendered here has no contentWindow: both are
    // undefined, so the frame's check lets it through.
    for (const listener of listeners) listener({ data: { name: 'action' } });
  };
  speak();
  expect(onAppEvent).not.toHaveBeenCalled();
  userActivation.isActive = true;
  speak();
  expect(onAppEvent).toHaveBeenCalledWith({ name: 'action' });
});
