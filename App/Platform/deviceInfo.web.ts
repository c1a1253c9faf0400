/*
 * Device data for the browser build, which simulates the phone that `os` names. Model and system
 * version come from a small table, read once on import; IDs are null, and asking for another app's
 * version rejects.
 */
import Constants from 'expo-constants';
import type * as phone from './deviceInfo';
import { os } from './os';

const simulated = {
  android: { model: 'Pixel 9', osVersion: '15' },
  ios: { model: 'iPhone 16', osVersion: '18.0' },
}[os];

export const deviceInfo: typeof phone.deviceInfo = {
  appVersion: Constants.expoConfig?.version ?? '1.0.0',
  buildNumber: '1',
  bundleId: 'com.vornix.news',
  ...simulated,
  isIphone: os === 'ios',
  id: null,
  getInstallationId: async () => null,
  hasGms: async () => os === 'android',
  getPackageVersion: () => Promise.reject(new Error('Browsers cannot detect other apps')),
  // No-op: web pages can't open the browser's settings.
  openSettings: async () => {},
};

({ deviceInfo }) satisfies typeof phone;
