import { onNetworkChange } from './network';

jest.unmock('@/Platform/Network/network');
jest.mock('../os', () => ({ os: 'android' }));

/** What the system tells, and to whom. */
const mockPhone = {
  type: 'WIFI',
  address: '',
  tell: (_: { type: string }) => {},
  show: (_: string) => {},
};
jest.mock('../appState', () => ({
  onAppStateChange: (listener: typeof mockPhone.show) => {
    mockPhone.show = listener;
  },
}));
jest.mock('expo-network', () => ({
  NetworkStateType: { NONE: 'NONE', UNKNOWN: 'UNKNOWN', WIFI: 'WIFI' },
  getIpAddressAsync: async () => mockPhone.address,
  getNetworkStateAsync: async () => ({ type: mockPhone.type }),
  addNetworkStateListener: (listener: typeof mockPhone.tell) => {
    mockPhone.tell = listener;
  },
}));

const change = (type: string) => {
  mockPhone.type = type;
  mockPhone.tell({ type });
};

test('a loss is told at once, one during a rest after the return, and never the rest itself', async () => {
  jest.useFakeTimers();
  const told: string[] = [];
  onNetworkChange(({ connectionType }) => told.push(connectionType));
  await jest.advanceTimersByTimeAsync(0);
  change('NONE');
  change('WIFI');
  expect(told).toEqual(['wifi', 'none', 'wifi']);

  mockPhone.show('background');
  change('NONE');
  mockPhone.show('active');
  change('NONE');
  await jest.advanceTimersByTimeAsync(400);
  change('WIFI');
  await jest.advanceTimersByTimeAsync(1000);
  expect(told.slice(3)).toEqual(['wifi']);

  mockPhone.show('background');
  change('NONE');
  mockPhone.show('active');
  await jest.advanceTimersByTimeAsync(1000);
  change('CELLULAR');
  expect(told.slice(4)).toEqual(['none', 'cellular']);
});

test.each([
  ['192.168.1.7', 'wifi'],
  ['169.254.3.9', 'unknown'],
  ['0.0.0.0', 'unknown'],
])('behind the VPN of an iPhone with the address %s is: %s', async (address, expected) => {
  jest.replaceProperty(jest.requireMock('../os'), 'os', 'ios');
  Object.assign(mockPhone, { type: 'UNKNOWN', address });
  const told: string[] = [];
  onNetworkChange(({ connectionType }) => told.push(connectionType));
  await jest.advanceTimersByTimeAsync(0);
  expect(told).toEqual([expected]);
});
