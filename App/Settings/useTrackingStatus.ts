import { useCallback, useEffect, useState } from 'react';
import { AppActions } from '@/Backend/AppRedux';
import { onAppStateChange } from '@/Platform/appState';
import { goToSetting } from '@/Platform/device';
import { logError } from '@/Platform/log';
import {
  ATTrackingManagerAuthorizationStatusValues as Status,
  trackingAuthorizationStatus,
} from '@/Platform/Permissions/tracking';
import { useDispatch } from '@/Store/hooks';

/** Whether an iPhone lets the app track, and how the reader changes that. */
export function useTrackingStatus() {
  const dispatch = useDispatch();
  const [status, setStatus] = useState<number>();

  const read = useCallback(
    (isReadOnly: boolean) => trackingAuthorizationStatus(isReadOnly).then(setStatus),
    [],
  );
  useEffect(() => {
    const look = () =>
      void read(true).catch((error) => logError('reading the tracking status', error));
    look();
    return onAppStateChange((state) => state === 'active' && look());
  }, [read]);

  const request = async () => {
    try {
      await read(false);
      dispatch(AppActions.setIdfa());
    } catch (error) {
      logError('asking for tracking', error);
    }
  };
  const isAllowed = status === Status.Authorized;
  const isUndecided = status === Status.NotDetermined;
  return {
    isAllowed,
    /** Neither the reader nor his device has forbidden it. */
    canRequest: isAllowed || isUndecided,
    request,
    /** The system asks once; from then on only its settings help. */
    changePermission: isUndecided ? request : goToSetting,
  };
}
