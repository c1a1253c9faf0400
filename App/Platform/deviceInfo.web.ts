import Constants from 'expo-constants';
import type * as phone from './deviceInfo';
import { os } from './os';

const played = {
  android: { model: 'Pixel 9', osVersion: '15' },
  ios: { model: 'iPhone 16', osVersion: '18.0' },
}[os];

export const deviceInfo: typeof phone.deviceInfo = {
  appVersion: Constants.expoConfig?.version ?? '1.0.0',
  buildNumber: '1',
  bundleId: 'com.vornix.news',
  ...played,
  isIphone: os === 'ios',
  id: null,
  installationId: async () => null,
  hasGms: async () => os === 'android',
  versionOf: () => Promise.reject(new Error('a browser knows no other apps')),
  // The page has no settings of its own that it could open.
  openSettings: async () => {},
};

({ deviceInfo }) satisfies typeof phone;
