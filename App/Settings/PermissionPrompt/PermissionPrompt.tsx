import { useEffect, useState } from 'react';
import { ModalBox } from '@/Components/ModalBox';
import { logError } from '@/Platform/log';
import {
  askForPermission,
  getPermissionStatus,
  type Permission,
} from '@/Platform/Permissions/permissions';
import { daysSince } from '@/Platform/timeSince';
import { useStore } from '@/Store/hooks';
import { type PromptRequest, setRef } from './handleNoPermission';
import { PERMISSION_INFO, type PermissionInfo } from './PermissionInfo';
import { PermissionPromptDialog } from './PermissionPromptDialog';
import { PermissionActions } from './PermissionRedux';

/** In days: so long a feature leaves a reader in peace who was asked for it. */
const PROMPT_AGAIN_INTERVAL = 7;

type Explained = { permission: Permission; info: PermissionInfo; end: () => void };

/**
 * Asks the reader for what `handleNoPermission` was called with: by the system's question, or where that is
 * used up by a card that leads to its settings. It is drawn once, over every screen.
 */
export function PermissionPrompt() {
  const { dispatch, getState } = useStore();
  const [explained, setExplained] = useState<Explained | null>(null);

  useEffect(() => {
    const explain = (permission: Permission, info: PermissionInfo) =>
      new Promise<void>((end) => setExplained({ permission, info, end }));

    const ask = async (permission: Permission) => {
      const status = await getPermissionStatus(permission);
      const info = PERMISSION_INFO[permission];
      if (status === 'denied') await askForPermission(permission);
      if (status === 'blocked' && info) await explain(permission, info);
    };

    const isDue = ({ permissionType, requester, required }: PromptRequest) => {
      const last = getState().permission.latestRequestRecords[permissionType]?.[requester];
      return required || last === undefined || daysSince(last) > PROMPT_AGAIN_INTERVAL;
    };

    let isAsking = false;
    setRef(async (request) => {
      const { permissionType, requester, callbackAfterPrompt } = request;
      if (isAsking || !isDue(request)) return callbackAfterPrompt();
      isAsking = true;
      try {
        await ask(permissionType);
      } catch (error) {
        logError(`asking for ${permissionType}`, error);
      }
      isAsking = false;
      setExplained(null);
      dispatch(PermissionActions.updateRequestRecord(permissionType, requester));
      callbackAfterPrompt();
    });
    return () => setRef(null);
  }, [dispatch, getState]);

  return (
    <ModalBox isOpen={explained !== null} onBack={explained?.end} backdropOpacity={0.4}>
      {explained && <PermissionPromptDialog {...explained} />}
    </ModalBox>
  );
}
