/*
 * Checks how versions are counted and compared, how other apps are looked up, and that the device
 * ID lasts. The system is mocked as iOS 18.0, and single tests replace its values.
 */
import { Linking } from 'react-native';
import { checkIOSMinVersion, getAppVersionNumber, getPackageInfo } from './device';
import { deviceInfo } from './deviceInfo';
import * as links from './Linking/links';
import * as system from './os';

jest.mock('react-native-fbsdk-next', () => ({}));
// With __esModule the namespace import is this very object, so a property replaced on it changes
// for device.ts too.
jest.mock('./os', () => ({ __esModule: true, os: 'ios', osVersion: '18.0' }));

let mockIds = 0;
jest.mock('./uuid', () => ({ randomUUID: () => `made-${++mockIds}` }));

const mockStorage = new Map<string, string>();
jest.mock('./Storage/storage', () => ({
  storage: {
    get: async (key: string) => mockStorage.get(key) ?? null,
    set: async (key: string, value: string) => void mockStorage.set(key, value),
  },
}));

// 1.10.0 gives 10,000 + 1,000 + 0. Without a patch the sum is NaN, which toBe accepts as equal to
// NaN.
test.each([
  ['1.10.0', 11_000],
  ['12.3.45', 120_345],
  ['1.10', Number.NaN],
])('version %s is number %d', (version, number) => {
  jest.replaceProperty(deviceInfo, 'appVersion', version);
  expect(getAppVersionNumber()).toBe(number);
});

// "14" has no minor version, and NaN >= 0 is false; "15" passes by its major alone. 9 against 10
// shows that numbers are compared, not text.
test.each([
  ['14.0', '14.0', true],
  ['15.2.1', '14.0', true],
  ['13.7', '14.0', false],
  ['14', '14.0', false],
  ['15', '14.0', true],
  ['9.3', '10.0', false],
])('iOS %s is at least %s: %s', (version, atLeast, answer) => {
  jest.replaceProperty(system, 'osVersion', version);
  expect(checkIOSMinVersion(atLeast)).toBe(answer);
});

// Null stands for a lookup that rejects. An empty version comes back as undefined, which toEqual
// treats like a missing key.
test.each([
  ['com.example.there', '2.1', { installed: true, packageVersion: '2.1' }],
  ['com.example.unnumbered', '', { installed: true }],
  ['com.example.missing', null, { installed: false }],
])('Android looks up an app by its package name: %s', async (name, version, answer) => {
  jest.replaceProperty(system, 'os', 'android');
  const getPackageVersion = jest.spyOn(deviceInfo, 'getPackageVersion');
  if (version === null) getPackageVersion.mockRejectedValue(new Error('no such app'));
  else getPackageVersion.mockResolvedValue(version);
  expect(await getPackageInfo(name)).toEqual(answer);
  expect(getPackageVersion).toHaveBeenCalledWith(name);
  // Also gives os its iOS value back, which the next test needs.
  jest.restoreAllMocks();
});

test('on iOS an undeclared app counts as not installed', async () => {
  const phone = jest.requireActual<typeof import('./Linking/links')>('./Linking/links');
  jest.spyOn(links, 'canOpenURL').mockImplementation(phone.canOpenURL);
  // iOS rejects the question for a scheme that the app's Info.plist doesn't name.
  jest.spyOn(Linking, 'canOpenURL').mockRejectedValue(new Error('not named'));
  expect(await getPackageInfo('another')).toEqual({ installed: false });
});

test('the device ID stays the same after a relaunch', async () => {
  const launch = async () => {
    let id = '';
    // Loads device.ts afresh, so its deviceId starts over, while mockStorage and mockIds live on
    // outside.
    await jest.isolateModulesAsync(async () => {
      const device: typeof import('./device') = require('./device');
      await device.loadDeviceId();
      id = device.getDeviceId();
    });
    return id;
  };
  const first = await launch();
  expect(first).toMatch(/^made-/);
  // An ID made anew would have a higher number than the first.
  expect(await launch()).toBe(first);
});
