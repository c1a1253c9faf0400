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
    logError('Permission error: ', error);
    return 'error';
  }
}

/**
 * What follows from a permission's status: the system's question can be shown, or only its settings can change it. A
 * reader who has blocked something is sent there once in so many days.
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
