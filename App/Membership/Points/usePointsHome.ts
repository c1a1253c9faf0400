/*
 * Holds the behavior of the points home: it clears and requests the points, tracks the taps and
 * decides where each tap leads. The points are requested when the point system is on, the screen
 * is focused and the user is a member; a change in one of these checks again. Opening the code or
 * the scanner goes through `withPhone`, which sends users without a phone number to `bindPhone`
 * instead.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { getSignOnId, useMembershipPrompt } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useNavigation } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';
import { MyMembershipPointActions } from './MyMembershipPointRedux';
import { usePointSystem } from './usePointSystem';

const { reset, myMembershipPointRequest } = MyMembershipPointActions;

/** Asks for the points whenever the home is seen anew, and leads on from it. */
export function usePointsHome() {
  const { dispatch, getState } = useStore();
  const { navigate } = useNavigation();
  const isOn = usePointSystem();
  const isSeen = useIsScreenFocused();
  const offer = useMembershipPrompt('bindPhoneEnablePoint');
  // Of anybody else the service knows nothing.
  const isMember = offer === undefined;
  // A ref and not state: a second tap must see the new value immediately, even if no render has
  // happened in between.
  const hasScanned = useRef(false);

  // Before the first picture: it would show what was there at an earlier visit.
  useLayoutEffect(() => void dispatch(reset()), [dispatch]);
  // Must come after the effect that resets. Effects run in their order in the code, so on the
  // first render the reset would otherwise follow the request and clear its state.
  useLayoutEffect(() => {
    hasScanned.current = false;
    if (isOn && isSeen && isMember) dispatch(myMembershipPointRequest());
  }, [isOn, isSeen, isMember, dispatch]);

  const track = (action: string) => {
    const accountId = getSignOnId(getState().auth);
    Tracker.trackEvent(EVT_CATEGORY.MY_POINT_BALANCE_VIEW, action, toGaPiwikData({ accountId }));
  };
  // The cleanup below runs when the home is removed, with an empty dependency list. The effect
  // event lets it use the current `track` without running on every change.
  const trackBack = useEffectEvent(() => track(EVT_ACTION.TAP_BACK));
  useEffect(() => () => trackBack(), []);

  const bindPhone = () => {
    track(EVT_ACTION.TAP_BINDPHONE);
    const params = { originateFromView: EVT_CATEGORY.MY_POINT_BIND_PHONE_VIEW };
    if (offer) offer.accept(params);
    else navigate('BindPhoneNumber', params);
  };
  // Reads the store at the time of the tap, so a response that has just arrived counts.
  const withPhone = (open: () => void) => {
    const { myMembershipPoint, session } = getState();
    const { problem, isPhoneBinded } = myMembershipPoint;
    // A service that is down says nothing of his phone.
    const hasPhone = problem === null ? isPhoneBinded : Boolean(session.profile?.phone);
    if (isMember && hasPhone) open();
    else bindPhone();
  };

  return {
    isOn,
    offer,
    load: () => void dispatch(myMembershipPointRequest()),
    bindPhone,
    showCode() {
      track(EVT_ACTION.TAP_QR_CODE);
      withPhone(() => navigate('UserTimeBasedQrCode'));
    },
    scan() {
      track(EVT_ACTION.TAP_SCAN);
      // The tap is tracked before this check, so repeated taps are counted although the scanner
      // opens once. The effect above allows it again, for example when the screen regains focus.
      if (hasScanned.current) return;
      hasScanned.current = true;
      withPhone(() => navigate('ScannerScreen'));
    },
  };
}
