import { device } from '../BrowserOnly/browserDevice.web';
import type * as phone from './permissions';

export const getPermissionStatus = async (permission: phone.Permission) =>
  device.permissions.get()[permission] ?? 'denied';

export async function askForPermission(permission: phone.Permission) {
  if (permission === 'camera' && !device.permissions.get().camera) return requestCameraPermission();
  // Simulates a user who accepts the prompt, unless `browserDevice` has set another status.
  if ((await getPermissionStatus(permission)) === 'denied') {
    device.permissions.set({ ...device.permissions.get(), [permission]: 'granted' });
  }
  return getPermissionStatus(permission);
}

/** Requests the permission to use the camera from the browser. Other permissions are simulated. */
async function requestCameraPermission(): Promise<phone.PermissionStatus> {
  const { state } = await navigator.permissions.query({ name: 'camera' });
  if (state === 'granted') return state;
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ video: true });
    for (const track of stream.getTracks()) track.stop();
    return 'granted';
  } catch {
    return 'blocked';
  }
}

({ askForPermission, getPermissionStatus }) satisfies typeof phone;
