import { getDayDiffFromNow } from '@/I18n/DateUtils';
import { logError } from '@/Platform/log';
import { type Permission, type PermissionStatus, permissionStatus } from '@/Platform/permissions';

/** What follows from a permission's status. */
export const PERMISSION_RESPONSES = {
  /** The system's question can be shown. */
  REQUEST: 'request',
  /** Only the system's settings can change it. */
  REDIRECT: 'redirect',
  AUTHORIZED: 'authorized',
  /** The reader has been asked not long ago. */
  DISMISS: 'dismiss',
} as const;

export async function checkPermission(permission: Permission): Promise<PermissionStatus | 'error'> {
  try {
    return await permissionStatus(permission);
  } catch (error) {
    logError('Permission error: ', error);
    return 'error';
  }
}

/** A reader who has blocked something is sent to the settings once in so many days. */
export function shouldAskForPermission(
  status: PermissionStatus | 'error',
  lastRequest: number,
  days: number,
) {
  const { REQUEST, REDIRECT, AUTHORIZED, DISMISS } = PERMISSION_RESPONSES;
  const isExpired = getDayDiffFromNow(lastRequest) > days;
  const responses = {
    granted: AUTHORIZED,
    denied: REQUEST,
    blocked: isExpired ? REDIRECT : DISMISS,
    error: DISMISS,
  };
  return responses[status];
}

/** Never, as a time: long ago. */
const EPOCH = 0;

export const getLastRequestTime = (records: Readonly<Record<string, number>>, key: string) =>
  records[key] ?? EPOCH;

export const shouldPromptAgain = (lastTime: number | undefined, days: number) =>
  lastTime === undefined || getDayDiffFromNow(lastTime) > days;

export type PromptRequest = {
  permissionType: Permission;
  /** The feature that lacks it. */
  requester: string;
  /** Is asked for however soon after the last time. */
  required?: boolean;
  /** The reader has answered, or isn't asked now: time to check the permission again. */
  callbackAfterPrompt: () => void;
};

type PromptHost = { handleNoPermission: (request: PromptRequest) => void };

let host: PromptHost | null = null;

export function setRef(mounted: PromptHost | null) {
  host = mounted;
}

/** Has the reader asked for a permission that a feature found missing. One is asked for at a time. */
export const handleNoPermission = (request: PromptRequest) => host?.handleNoPermission(request);
