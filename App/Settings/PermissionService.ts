import { logError } from '@/Platform/log';
import {
  getPermissionStatus,
  type Permission,
  type PermissionStatus,
} from '@/Platform/Permissions/permissions';
import { daysSince } from '@/Platform/timeSince';

export async function checkPermission(permission: Permission): Promise<PermissionStatus | 'error'> {
  try {
    return await getPermissionStatus(permission);
  } catch (error) {
    logError('reading a permission status', error);
    return 'error';
  }
}

/**
 * What to do for a permission: show the system prompt (`request`), open the system settings (`redirect`) or nothing.
 * If it is blocked, it redirects the user once in the given number of days.
 */
export function shouldAskForPermission(
  status: PermissionStatus | 'error',
  lastRequest: number,
  days: number,
) {
  const isExpired = daysSince(lastRequest) > days;
  return (
    {
      granted: 'authorized',
      denied: 'request',
      blocked: isExpired ? 'redirect' : 'dismiss',
      error: 'dismiss',
    } as const
  )[status];
}
