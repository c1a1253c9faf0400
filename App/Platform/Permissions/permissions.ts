import { Camera } from 'expo-camera';
import {
  getMediaLibraryPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';
import { getForegroundPermissionsAsync, requestForegroundPermissionsAsync } from 'expo-location';
import { pushService } from '../Push/pushService';
import { askInTurn } from './systemPromptQueue';

/** A denied one may still be asked for; a blocked one is changed in the system's settings only. */
export type PermissionStatus = 'granted' | 'denied' | 'blocked';

type Answer = { granted: boolean; canAskAgain: boolean };

/** How the system is asked about each thing that the app may need. */
const permissions = {
  // Its library waits until somebody scans.
  camera: {
    check: () => Camera.getCameraPermissionsAsync(),
    request: () => Camera.requestCameraPermissionsAsync(),
  },
  location: { check: getForegroundPermissionsAsync, request: requestForegroundPermissionsAsync },
  notification: {
    check: checkNotifications,
    async request() {
      await pushService()?.Notifications.requestPermission(false);
      return checkNotifications();
    },
  },
  photo: { check: getMediaLibraryPermissionsAsync, request: requestMediaLibraryPermissionsAsync },
} satisfies Record<string, Record<'check' | 'request', () => Promise<Answer>>>;

async function checkNotifications(): Promise<Answer> {
  const notifications = pushService()?.Notifications;
  return {
    granted: (await notifications?.getPermissionAsync()) ?? false,
    canAskAgain: (await notifications?.canRequestPermission()) ?? false,
  };
}

export type Permission = keyof typeof permissions;

const statusOf = ({ granted, canAskAgain }: Answer): PermissionStatus => {
  if (granted) return 'granted';
  return canAskAgain ? 'denied' : 'blocked';
};

export const getPermissionStatus = async (permission: Permission) =>
  statusOf(await permissions[permission].check());

/** Shows the system's question, where it still allows that. */
export async function askForPermission(permission: Permission) {
  const { request, check } = permissions[permission];
  return statusOf(await askInTurn<Answer>(request, check));
}
