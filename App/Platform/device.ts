import { windowSize } from './Display/windowSize';
import { deviceInfo } from './deviceInfo';
import { canOpenURL } from './Linking/links';
import { logError } from './log';
import { os, osVersion } from './os';
import { storage } from './Storage/storage';
import { randomUUID } from './uuid';

/** Major, minor and patch, joined by dots. */
export const getAppVersion = () => deviceInfo.appVersion;

/** 1.10.0 is 11000. */
export function getAppVersionNumber(): number {
  const [major, minor, patch] = numbers(getAppVersion());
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

/** The same in every run. It is there once `loadDeviceId` is done. */
export const getDeviceId = () => deviceId;

/** Readies the device id. Where the system has none that lasts, the first one found is kept. */
export async function loadDeviceId(): Promise<void> {
  if (deviceId) return;
  try {
    const kept = await storage.get(KEY);
    deviceId = kept ?? (await deviceInfo.installationId()) ?? randomUUID();
    if (!kept) await storage.set(KEY, deviceId);
  } catch (error) {
    logError('preparing the device id', error);
    deviceId ||= randomUUID();
  }
}

/** Whether this is an iPhone with that version ("14.0") of its system or a later one. */
export function checkIOSMinVersion(version: string): boolean {
  if (os !== 'ios') return false;
  const [major, minor] = numbers(osVersion);
  const [minMajor, minMinor] = numbers(version);
  return major > minMajor || (major === minMajor && minor >= minMinor);
}

/** From here on iPhones ask before an app may track. */
export const shouldCheckIDFA = () => checkIOSMinVersion('14.0');

/** A missing part is no number, and nothing compares with it. */
function numbers(version: string): [number, number, number] {
  const [major = '', minor = '', patch = ''] = version.split('.');
  return [Number.parseInt(major, 10), Number.parseInt(minor, 10), Number.parseInt(patch, 10)];
}

const sides = Object.values(windowSize)
  .sort((a, b) => a - b)
  .join();
const isWindow = (...sizes: [number, number][]) =>
  deviceInfo.isIphone && sizes.some((size) => size.join() === sides);

export const isIphoneDevice = deviceInfo.isIphone;
export const isIphoneXrXsMax = isWindow([414, 896]);
export const isIphone12Series = isWindow([360, 780], [390, 844], [428, 926]);
/** Any iPhone with a notch. */
export const isIphoneX = isIphoneXrXsMax || isIphone12Series || isWindow([375, 812]);

export const hasGms = () => deviceInfo.hasGms();
/** Huawei's services come with Huawei's store. */
export const hasHms = async () =>
  os === 'android' && (await canOpenURL('appmarket://details?id=com.huawei.hwid'));

/** Whether another app is there. Android knows it by its package's name, iPhones by the scheme of its links. */
export async function getPackageInfo(
  name: string,
): Promise<{ installed: boolean; packageVersion?: string }> {
  if (os === 'ios') return { installed: await canOpenURL(`${name}://`) };
  try {
    const version = await deviceInfo.versionOf(name);
    return { installed: true, packageVersion: version || undefined };
  } catch {
    return { installed: false };
  }
}

/** Opens the app's page in the system's settings. */
export const goToSetting = (): void =>
  void deviceInfo.openSettings().catch((error) => logError('opening the settings', error));
