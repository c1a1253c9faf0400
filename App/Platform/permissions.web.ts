import { device } from './browserDevice.web';
import type * as phone from './permissions';

export const permissionStatus = async (permission: phone.Permission) =>
  device.permissions.get()[permission] ?? 'denied';

export async function askForPermission(permission: phone.Permission) {
  // A reader who is asked agrees, unless the device was told otherwise before.
  if ((await permissionStatus(permission)) === 'denied') {
    device.permissions.set({ ...device.permissions.get(), [permission]: 'granted' });
  }
  return permissionStatus(permission);
}

({ askForPermission, permissionStatus }) satisfies typeof phone;
