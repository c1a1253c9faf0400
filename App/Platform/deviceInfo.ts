import { GoogleSignin } from '@react-native-google-signin/google-signin';
import { requireNativeModule } from 'expo';
import {
  applicationId,
  getAndroidId,
  getIosIdForVendorAsync,
  nativeApplicationVersion,
  nativeBuildVersion,
} from 'expo-application';
import { modelName, osVersion } from 'expo-device';
import { Linking, Platform } from 'react-native';
import { os } from './os';

/** Data of the device and the installed app. */
export const deviceInfo = {
  appVersion: nativeApplicationVersion ?? '',
  buildNumber: nativeBuildVersion ?? '',
  bundleId: applicationId ?? '',
  model: modelName ?? '',
  /** The version that users know, e.g. "15". On Android, `osVersion` in `os.ts` is the API level instead. */
  osVersion: osVersion ?? '',
  isIphone: Platform.OS === 'ios' && !Platform.isPad && !Platform.isTV,
  /** An ID that survives reinstalling the app. Null on iOS, which has none. */
  id: os === 'android' ? getAndroidId() : null,
  /** An ID that may change if the app is reinstalled. */
  getInstallationId: (): Promise<string | null> =>
    os === 'ios' ? getIosIdForVendorAsync() : Promise.resolve(null),
  // `hasPlayServices` rejects if Google Play services are missing, and always returns true on iOS.
  hasGms: async (): Promise<boolean> =>
    os === 'android' &&
    GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: false }).catch(() => false),
  /** The version of another Android app. Rejects if it isn't installed. */
  getPackageVersion: async (packageName: string): Promise<string> =>
    requireNativeModule<{ getPackageVersion(name: string): Promise<string> }>(
      'NativeHelpers',
    ).getPackageVersion(packageName),
  openSettings: (): Promise<void> => Linking.openSettings(),
};
