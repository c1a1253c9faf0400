import { windowSize } from './Display/windowSize';
import { deviceInfo } from './deviceInfo';
import { canOpenURL } from './Linking/links';
import { logError } from './log';
import { os, osVersion } from './os';
import { storage } from './Storage/storage';
import { randomUUID } from './uuid';

/** Major, minor and patch version, e.g. "1.10.0". */
export const getAppVersion = () => deviceInfo.appVersion;

/** The version as a number, e.g. 11000 for 1.10.0. */
export function getAppVersionNumber(): number {
  const [major, minor, patch] = parseVersion(getAppVersion());
  return 10_000 * major + 100 * minor + patch;
}

export const getBuildNumber = () => deviceInfo.buildNumber;
export const getAppBuildNumber = () => Number.parseInt(getBuildNumber(), 10);
export const getBundleId = () => deviceInfo.bundleId;
export const getDeviceModel = () => deviceInfo.model;
export const getOSVersion = () => deviceInfo.osVersion;
export const getPlatformName = () => ({ android: 'Android', ios: 'iOS' })[os];

const KEY = 'deviceId';
let deviceId = deviceInfo.id ?? '';

/** An ID that stays the same at each launch. Empty until `loadDeviceId` is done. */
export const getDeviceId = () => deviceId;

/** Loads the device ID. If the OS provides no permanent ID, the app stores one at its first launch. */
export async function loadDeviceId(): Promise<void> {
  if (deviceId) return;
  try {
    const stored = await storage.get(KEY);
    deviceId = stored ?? (await deviceInfo.getInstallationId()) ?? randomUUID();
    if (!stored) await storage.set(KEY, deviceId);
  } catch (error) {
    logError('loading the device ID', error);
    deviceId ||= randomUUID();
  }
}

/** True on iOS from the given version on, e.g. "14.0". */
export function checkIOSMinVersion(version: string): boolean {
  if (os !== 'ios') return false;
  const [major, minor] = parseVersion(osVersion);
  const [minMajor, minMinor] = parseVersion(version);
  return major > minMajor || (major === minMajor && minor >= minMinor);
}

/** True if the app needs permission for tracking, as on iOS 14 and later. */
export const shouldCheckIDFA = () => checkIOSMinVersion('14.0');

/** Returns the major, minor and patch version. A missing part is `NaN`, and all comparisons with it are false. */
function parseVersion(version: string): [number, number, number] {
  const [major = '', minor = '', patch = ''] = version.split('.');
  return [Number.parseInt(major, 10), Number.parseInt(minor, 10), Number.parseInt(patch, 10)];
}

const windowSides = Object.values(windowSize)
  .sort((a, b) => a - b)
  .join();
const isIphoneWithSize = (...sizes: [number, number][]) =>
  deviceInfo.isIphone && sizes.some((size) => size.join() === windowSides);

export const isIphoneDevice = deviceInfo.isIphone;
export const isIphoneXrXsMax = isIphoneWithSize([414, 896]);
export const isIphone12Series = isIphoneWithSize([360, 780], [390, 844], [428, 926]);
/** True for any iPhone with a notch. */
export const isIphoneX = isIphoneXrXsMax || isIphone12Series || isIphoneWithSize([375, 812]);

export const hasGms = () => deviceInfo.hasGms();
/** Whether Huawei Mobile Services are available: they are installed together with Huawei's app store. */
export const hasHms = async () =>
  os === 'android' && (await canOpenURL('appmarket://details?id=com.huawei.hwid'));

/** `otherAppId` is the package name on Android and the URL scheme on iOS. iOS doesn't report the version. */
export async function getPackageInfo(
  otherAppId: string,
): Promise<{ installed: boolean; packageVersion?: string }> {
  if (os === 'ios') return { installed: await canOpenURL(`${otherAppId}://`) };
  try {
    const version = await deviceInfo.getPackageVersion(otherAppId);
    return { installed: true, packageVersion: version || undefined };
  } catch {
    return { installed: false };
  }
}

/** Opens the app's page in the system settings. */
export const goToSetting = (): void =>
  void deviceInfo.openSettings().catch((error) => logError('opening the settings', error));
