/*
 * Reads a permission status without throwing and turns a status into the next step for the caller.
 */
import { logError } from '@/Platform/log';
import { daysSince } from '@/Platform/millisecondsSince';
import {
  getPermissionStatus,
  type Permission,
  type PermissionStatus,
} from '@/Platform/Permissions/permissions';

export async function checkPermission(permission: Permission): Promise<PermissionStatus | 'error'> {
  try {
    // The `await` is needed: without it, a rejected promise would bypass the `catch`.
    return await getPermissionStatus(permission);
  } catch (error) {
    logError('reading a permission status', error);
    return 'error';
  }
}

/** Returns whether to show the system prompt (`request`), open the system settings (`redirect`) or do nothing. */
export function shouldAskForPermission(
  status: PermissionStatus | 'error',
  lastRequestTime: number,
  minDays: number,
) {
  // Affects only `blocked`. With `minDays` 7, a result of 7 from `daysSince` gives `dismiss` and 8
  // gives `redirect`.
  const isExpired = daysSince(lastRequestTime) > minDays;
  return (
    {
      granted: 'authorized',
      denied: 'request',
      blocked: isExpired ? 'redirect' : 'dismiss',
      error: 'dismiss',
    } as const
  )[status];
}
