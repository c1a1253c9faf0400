import type { Permission } from '@/Platform/Permissions/permissions';

export type PromptRequest = {
  permissionType: Permission;
  /** The feature that needs the permission. */
  requester: string;
  /** If true, shows the prompt even if it was shown a short time ago. */
  required?: boolean;
  /** Called after the prompt, or at once if no prompt is shown. The callback has to check the permission again. */
  callbackAfterPrompt: () => void;
};

type RequestHandler = (request: PromptRequest) => void;

let promptHandler: RequestHandler | null = null;

/** Sets the handler of permission requests. Called by `PermissionPrompt` when it mounts and unmounts. */
export function setRef(newPromptHandler: RequestHandler | null) {
  promptHandler = newPromptHandler;
}

/** Prompts the user for a missing permission. Only one prompt is shown at a time. */
export const handleNoPermission = (request: PromptRequest) => promptHandler?.(request);
