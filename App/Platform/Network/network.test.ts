/*
 * Runs `onNetworkChange` against a simulated phone. The mocked modules store the listeners it
 * registers in `mockPhone`, and the tests call them to emit events. The first test steps through
 * Android's 500 ms settle period, the second covers iOS, where an unknown type is guessed from the
 * IP address.
 */
import { onNetworkChange } from './network';

jest.unmock('@/Platform/Network/network');
jest.mock('../os', () => ({ os: 'android' }));

/** Simulates the system: its current network state, and the listeners for network and app state changes. */
const mockPhone = {
  type: 'WIFI',
  address: '',
  // Replaced by the real listener once `onNetworkChange` registers it.
  emitNetwork: (_: { type: string }) => {},
  emitAppState: (_: string) => {},
};
jest.mock('../appState', () => ({
  onAppStateChange: (listener: typeof mockPhone.emitAppState) => {
    mockPhone.emitAppState = listener;
  },
}));
jest.mock('expo-network', () => ({
  NetworkStateType: { NONE: 'NONE', UNKNOWN: 'UNKNOWN', WIFI: 'WIFI' },
  getIpAddressAsync: async () => mockPhone.address,
  getNetworkStateAsync: async () => ({ type: mockPhone.type }),
  addNetworkStateListener: (listener: typeof mockPhone.emitNetwork) => {
    mockPhone.emitNetwork = listener;
  },
}));

/**
 * Sets the type before emitting, so that a later `getNetworkStateAsync` agrees with the event.
 */
const change = (type: string) => {
  mockPhone.type = type;
  mockPhone.emitNetwork({ type });
};

test('on Android a disconnect is reported at once, but in the background only if it lasts after the return', async () => {
  jest.useFakeTimers();
  const reported: string[] = [];
  onNetworkChange(({ connectionType }) => reported.push(connectionType));
  await jest.advanceTimersByTimeAsync(0);
  change('NONE');
  change('WIFI');
  // No waiting is needed after `change`: on Android, `report` reaches the listener without
  // awaiting anything.
  expect(reported).toEqual(['wifi', 'none', 'wifi']);

  mockPhone.emitAppState('background');
  change('NONE');
  mockPhone.emitAppState('active');
  // Changes while settling restart the 500 ms. NONE at 0 ms and WIFI at 400 ms report nothing
  // themselves; the state is read once, at 900 ms, and is "wifi" by then.
  change('NONE');
  await jest.advanceTimersByTimeAsync(400);
  change('WIFI');
  await jest.advanceTimersByTimeAsync(1000);
  expect(reported.slice(3)).toEqual(['wifi']);

  mockPhone.emitAppState('background');
  change('NONE');
  mockPhone.emitAppState('active');
  // The disconnect outlasts the 500 ms, so reading the state reports "none". The timer is then
  // over, and CELLULAR is reported at once.
  await jest.advanceTimersByTimeAsync(1000);
  change('CELLULAR');
  expect(reported.slice(4)).toEqual(['none', 'cellular']);
});

test.each([
  ['192.168.1.7', 'wifi'],
  ['169.254.3.9', 'unknown'],
  ['0.0.0.0', 'unknown'],
])('with a VPN on iOS, the IP address %s means: %s', async (address, expected) => {
  jest.replaceProperty(jest.requireMock('../os'), 'os', 'ios');
  Object.assign(mockPhone, { type: 'UNKNOWN', address });
  const reported: string[] = [];
  onNetworkChange(({ connectionType }) => reported.push(connectionType));
  await jest.advanceTimersByTimeAsync(0);
  expect(reported).toEqual([expected]);
});
