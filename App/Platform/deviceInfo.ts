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

/** What the system says of the device and of the installed app. */
export const deviceInfo = {
  appVersion: nativeApplicationVersion ?? '',
  buildNumber: nativeBuildVersion ?? '',
  bundleId: applicationId ?? '',
  model: modelName ?? '',
  /** As readers know it: "15" on Android, where `os.ts` has the API level. */
  osVersion: osVersion ?? '',
  isIphone: Platform.OS === 'ios' && !Platform.isPad && !Platform.isTV,
  /** The id that stays the device's own whatever is restored on it; iPhones have none of this kind. */
  id: os === 'android' ? getAndroidId() : null,
  /** An id that the system may give out anew after an installation. */
  installationId: (): Promise<string | null> =>
    os === 'ios' ? getIosIdForVendorAsync() : Promise.resolve(null),
  // Where they are missing the library fails, and on iPhones it always says yes.
  hasGms: async (): Promise<boolean> =>
    os === 'android' &&
    GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: false }).catch(() => false),
  /** Of another app on an Android phone. Fails where there is none of that name. */
  versionOf: async (packageName: string): Promise<string> =>
    requireNativeModule<{ versionOf(name: string): Promise<string> }>('Traces').versionOf(
      packageName,
    ),
  openSettings: (): Promise<void> => Linking.openSettings(),
};
