import type { Permission } from '@/Platform/Permissions/permissions';

export type PromptRequest = {
  permissionType: Permission;
  /** The feature that lacks it. */
  requester: string;
  /** Is asked for however soon after the last time. */
  required?: boolean;
  /** The reader has answered, or isn't asked now: time to check the permission again. */
  callbackAfterPrompt: () => void;
};

type Host = (request: PromptRequest) => void;

let host: Host | null = null;

/** `PermissionPrompt` takes the requests while it is drawn. */
export function setRef(mounted: Host | null) {
  host = mounted;
}

/** Has the reader asked for a permission that a feature found missing. One is asked for at a time. */
export const handleNoPermission = (request: PromptRequest) => host?.(request);
