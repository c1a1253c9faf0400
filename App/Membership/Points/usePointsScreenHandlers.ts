import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { getSsoAccountId, useMembershipPrompt } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useNavigation } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';
import { MyMembershipPointActions } from './MyMembershipPointRedux';
import { useRedirectIfPointsDisabled } from './useRedirectIfPointsDisabled';

const { reset, myMembershipPointRequest } = MyMembershipPointActions;

/** Returns the event handlers of the points screen. Reloads the points each time the screen is focused. */
export function usePointsScreenHandlers() {
  const { dispatch, getState } = useStore();
  const { navigate } = useNavigation();
  const isEnabled = useRedirectIfPointsDisabled();
  const isFocused = useIsScreenFocused();
  const prompt = useMembershipPrompt('bindPhoneEnablePoint');
  // The prompt is only defined for users who aren't members.
  const isMember = prompt === undefined;
  const hasOpenedScannerRef = useRef(false);

  // Reset the points before the first paint. Otherwise the balance from an earlier visit is visible for a moment.
  useLayoutEffect(() => void dispatch(reset()), [dispatch]);
  useLayoutEffect(() => {
    hasOpenedScannerRef.current = false;
    if (isEnabled && isFocused && isMember) dispatch(myMembershipPointRequest());
  }, [isEnabled, isFocused, isMember, dispatch]);

  const track = (action: string) => {
    const accountId = getSsoAccountId(getState().auth);
    Tracker.trackEvent(EVT_CATEGORY.MY_POINT_BALANCE_VIEW, action, toGaPiwikData({ accountId }));
  };
  const trackBack = useEffectEvent(() => track(EVT_ACTION.TAP_BACK));
  useEffect(() => () => trackBack(), []);

  const bindPhone = () => {
    track(EVT_ACTION.TAP_BINDPHONE);
    const params = { originateFromView: EVT_CATEGORY.MY_POINT_BIND_PHONE_VIEW };
    if (prompt) prompt.openSignIn(params);
    else navigate('BindPhoneNumber', params);
  };
  const requirePhone = (openScreen: () => void) => {
    const { myMembershipPoint, session } = getState();
    const { problem, isPhoneBinded } = myMembershipPoint;
    // The points API also returns whether a phone number is bound. If that request failed, check the profile.
    const hasPhone = problem === null ? isPhoneBinded : Boolean(session.profile?.phone);
    if (isMember && hasPhone) openScreen();
    else bindPhone();
  };

  return {
    isEnabled,
    prompt,
    load: () => void dispatch(myMembershipPointRequest()),
    bindPhone,
    openQrCode() {
      track(EVT_ACTION.TAP_QR_CODE);
      requirePhone(() => navigate('UserTimeBasedQrCode'));
    },
    openScanner() {
      track(EVT_ACTION.TAP_SCAN);
      if (hasOpenedScannerRef.current) return;
      hasOpenedScannerRef.current = true;
      requirePhone(() => navigate('ScannerScreen'));
    },
  };
}
