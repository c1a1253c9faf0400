import { Camera } from 'expo-camera';
import {
  getMediaLibraryPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';
import { getForegroundPermissionsAsync, requestForegroundPermissionsAsync } from 'expo-location';
import { getPushService } from '../Push/pushService';
import { queueSystemPrompt } from './systemPromptQueue';

/** "denied": the app may ask again. "blocked": only the user can grant the permission, in the system settings. */
export type PermissionStatus = 'granted' | 'denied' | 'blocked';

type PermissionResponse = { granted: boolean; canAskAgain: boolean };

/** How to check and request each permission. */
const permissions = {
  // Wrap these functions. Reading them from `Camera` here would load the camera library at launch.
  camera: {
    check: () => Camera.getCameraPermissionsAsync(),
    request: () => Camera.requestCameraPermissionsAsync(),
  },
  location: { check: getForegroundPermissionsAsync, request: requestForegroundPermissionsAsync },
  notification: {
    check: checkNotificationPermission,
    async request() {
      await getPushService()?.Notifications.requestPermission(false);
      return checkNotificationPermission();
    },
  },
  photo: { check: getMediaLibraryPermissionsAsync, request: requestMediaLibraryPermissionsAsync },
} satisfies Record<string, Record<'check' | 'request', () => Promise<PermissionResponse>>>;

async function checkNotificationPermission(): Promise<PermissionResponse> {
  const notifications = getPushService()?.Notifications;
  return {
    granted: (await notifications?.getPermissionAsync()) ?? false,
    canAskAgain: (await notifications?.canRequestPermission()) ?? false,
  };
}

export type Permission = keyof typeof permissions;

const toPermissionStatus = ({ granted, canAskAgain }: PermissionResponse): PermissionStatus => {
  if (granted) return 'granted';
  return canAskAgain ? 'denied' : 'blocked';
};

export const getPermissionStatus = async (permission: Permission) =>
  toPermissionStatus(await permissions[permission].check());

/** Shows the system's permission prompt, unless the permission is blocked. Returns the new status. */
export async function askForPermission(permission: Permission) {
  const { request, check } = permissions[permission];
  return toPermissionStatus(await queueSystemPrompt<PermissionResponse>(request, check));
}
