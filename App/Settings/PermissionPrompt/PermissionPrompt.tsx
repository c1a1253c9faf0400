/*
 * Registers a handler for permission requests while it is mounted and works through one request at
 * a time. Depending on the status, a request leads to the system prompt, to the dialog or to
 * nothing; then its time is recorded and the caller's callback runs.
 */
import { useEffect, useState } from 'react';
import { ModalBox } from '@/Components/ModalBox';
import { logError } from '@/Platform/log';
import { daysSince } from '@/Platform/millisecondsSince';
import {
  askForPermission,
  getPermissionStatus,
  type Permission,
} from '@/Platform/Permissions/permissions';
import { useStore } from '@/Store/hooks';
import { type PromptRequest, setRef } from './handleNoPermission';
import { PERMISSION_INFO, type PermissionInfo } from './PermissionInfo';
import { PermissionPromptDialog } from './PermissionPromptDialog';
import { PermissionActions } from './PermissionRedux';

/** In days. After this time, a feature can prompt for the same permission again. */
const PROMPT_AGAIN_INTERVAL = 7;

type DialogProps = { permission: Permission; info: PermissionInfo; onClose: () => void };

/** Shows the permission prompts that `handleNoPermission` requests. Mount this component once, above all screens. */
export function PermissionPrompt() {
  const { dispatch, getState } = useStore();
  const [dialog, setDialog] = useState<DialogProps | null>(null);

  useEffect(() => {
    // The promise's resolve function serves as `onClose`, so the handler waits until the dialog is
    // dismissed or the permission is granted. Further calls of `onClose` have no effect.
    const showDialog = (permission: Permission, info: PermissionInfo) =>
      new Promise<void>((onClose) => setDialog({ permission, info, onClose }));

    const requestPermission = async (permission: Permission) => {
      const status = await getPermissionStatus(permission);
      const info = PERMISSION_INFO[permission];
      // The status is read once, before the prompt. A user who declines the system prompt here
      // therefore doesn't get the dialog in the same request.
      if (status === 'denied') await askForPermission(permission);
      if (status === 'blocked' && info) await showDialog(permission, info);
    };

    // Records are kept per permission and feature; without a record the request is due.
    const isDue = ({ permissionType, requester, required }: PromptRequest) => {
      const last = getState().permission.latestRequestRecords[permissionType]?.[requester];
      return required || last === undefined || daysSince(last) > PROMPT_AGAIN_INTERVAL;
    };

    let isRequesting = false;
    setRef(async (request) => {
      const { permissionType, requester, callbackAfterPrompt } = request;
      if (isRequesting || !isDue(request)) return callbackAfterPrompt();
      isRequesting = true;
      try {
        await requestPermission(permissionType);
      } catch (error) {
        logError(`requesting the permission ${permissionType}`, error);
      }
      // The lock is released before the callback runs, so the callback can make a new request
      // itself.
      isRequesting = false;
      setDialog(null);
      dispatch(PermissionActions.updateRequestRecord(permissionType, requester));
      callbackAfterPrompt();
    });
    return () => setRef(null);
  }, [dispatch, getState]);

  return (
    <ModalBox isOpen={dialog !== null} onBack={dialog?.onClose} backdropOpacity={0.4}>
      {dialog && <PermissionPromptDialog {...dialog} />}
    </ModalBox>
  );
}
