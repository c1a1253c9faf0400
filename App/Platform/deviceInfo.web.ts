import Constants from 'expo-constants';
import type * as phone from './deviceInfo';
import { os } from './os';

const { version = '1.0.0', ios, android } = Constants.expoConfig ?? {};

export const deviceInfo: typeof phone.deviceInfo = {
  appVersion: version,
  ...{
    android: {
      buildNumber: String(android?.versionCode ?? 1),
      bundleId: android?.package ?? '',
      model: 'Pixel 9',
      osVersion: '15',
    },
    ios: {
      buildNumber: ios?.buildNumber ?? '1',
      bundleId: ios?.bundleIdentifier ?? '',
      model: 'iPhone 16',
      osVersion: '18.0',
    },
  }[os],
  isIphone: os === 'ios',
  id: null,
  installationId: async () => null,
  hasGms: async () => os === 'android',
  // The page has no settings of its own that it could open.
  openSettings: async () => {},
};
