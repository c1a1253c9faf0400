/*
 * Reports three moments of a sign-in: the landing on the screen, any action that the caller passes
 * to `trackView`, and the success. The landing event is sent from an effect when the screen
 * mounts, while the other two wait for the caller. A success goes to `Tracker` and, if the session
 * yields a GTM login method, to GTM as well.
 */
import { useEffect, useEffectEvent } from 'react';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { getLoginSuccessPayload, getLoginViewPayload } from '@/Analytics/loginPayloads';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import type { SessionState } from '../SessionRedux';
import { handleLoginMethodConversionToGTM } from '../SessionUtils';

/** Sends the analytics events of the `Login` screen. `payload` contains the source from which the user opened it. */
export function useLoginScreenTracking(payload: object = {}) {
  const trackView = (action: string) =>
    Tracker.trackEvent(
      EVT_CATEGORY.LOGIN_VIEW,
      action,
      toGaPiwikData(getLoginViewPayload(payload)),
    );
  // Reads the current `payload` without being a dependency of the effect, so a new `payload`
  // object doesn't send the landing event again.
  const trackLanding = useEffectEvent(() => trackView(EVT_ACTION.LOGIN_VIEW_LANDING));
  useEffect(() => trackLanding(), []);

  const trackSuccess = (session: SessionState) => {
    // Without a profile, `isNewAccount` is undefined and the user counts as `old_member`.
    const login = {
      ...payload,
      accountId: '',
      type: session.profile?.isNewAccount ? 'new_member' : 'old_member',
      login_medium: session.lastLoginMedium,
    } as const;
    Tracker.trackEvent(
      EVT_CATEGORY.SESSION,
      EVT_ACTION.LOGIN_SUCCESS,
      toGaPiwikData(getLoginSuccessPayload(login)),
    );
    const LoginMethod = handleLoginMethodConversionToGTM(session);
    if (LoginMethod) GTMTracker.trackEvent(APP_GTM_EVENT.MEMBER_LOGIN, { LoginMethod });
  };
  return { trackView, trackSuccess };
}
