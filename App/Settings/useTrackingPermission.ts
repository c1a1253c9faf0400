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

/** Returns the iOS tracking permission, and functions to change it. */
export function useTrackingPermission() {
  const dispatch = useDispatch();
  const [status, setStatus] = useState<number>();

  const updateStatus = useCallback(
    (shouldSkipPrompt: boolean) => trackingAuthorizationStatus(shouldSkipPrompt).then(setStatus),
    [],
  );
  useEffect(() => {
    const refresh = () =>
      void updateStatus(true).catch((error) => logError('reading the tracking status', error));
    refresh();
    return onAppStateChange((state) => state === 'active' && refresh());
  }, [updateStatus]);

  const request = async () => {
    try {
      await updateStatus(false);
      dispatch(AppActions.setIdfa());
    } catch (error) {
      logError('requesting the tracking permission', error);
    }
  };
  const isAllowed = status === Status.Authorized;
  const isUndecided = status === Status.NotDetermined;
  return {
    isAllowed,
    /** False if the user has denied the permission or the device restricts tracking. */
    canRequest: isAllowed || isUndecided,
    request,
    /** Opens the system prompt. iOS shows it only once, so later calls open the system settings. */
    changePermission: isUndecided ? request : goToSetting,
  };
}
