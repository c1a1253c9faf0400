/*
 * Keeps the system's tracking status in local state and offers a way to change it. The status is
 * read on mount and again when the app becomes active, so a change made in the system settings
 * shows on return. `change` either asks the system or opens the settings, depending on the last
 * status read.
 */
import { useCallback, useEffect, useState } from 'react';
import { AppActions } from '@/Backend/AppRedux';
import { onAppStateChange } from '@/Platform/appState';
import { goToSetting } from '@/Platform/device';
import { logError } from '@/Platform/log';
import {
  ATTrackingManagerAuthorizationStatusValues as Status,
  trackingAuthorizationStatus,
} from '@/Platform/tracking';
import { useDispatch } from '@/Store/hooks';

/** Whether an iPhone lets the app track, and how the reader changes that. */
export function useTrackingStatus() {
  const dispatch = useDispatch();
  // Undefined until a first read succeeds. Until then `isAllowed` is false and `change` opens the
  // settings, as undefined isn't `NotDetermined`.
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

  const change = async () => {
    // The system asks once; from then on only its settings help.
    if (status !== Status.NotDetermined) return goToSetting();
    try {
      // The dispatch waits for the answer and follows whatever it is; a failed request skips it.
      await read(false);
      dispatch(AppActions.setIdfa());
    } catch (error) {
      logError('asking for tracking', error);
    }
  };
  return { isAllowed: status === Status.Authorized, change };
}
