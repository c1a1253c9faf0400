/*
 * Shares the referral link at once if a phone number is bound, and otherwise passes the same share
 * function to a warning alert. Sharing and its tracking are therefore identical on both paths.
 */
import { getSsoAccountId } from '@/Account';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_TRACK_NAME } from '@/Analytics/trackingTables';
import { buildConfig } from '@/Backend/buildConfig';
import { PopUpAlertActions } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { share } from '@/Components/Share/share';
import { useTranslate } from '@/I18n/translator';
import { useStore } from '@/Store/hooks';
import { getReferralAlertPropsByType } from './PopUpAlertProps';

/** Returns a function that shares the member's referral link. If no phone number is bound, an alert opens first. */
export function useInviteFriends() {
  const t = useTranslate();
  const { dispatch, getState } = useStore();
  return () => {
    // Read on each press instead of through a selector, so the press sees the current profile and
    // store changes cause no rendering.
    const { auth, session } = getState();
    const accountId = getSsoAccountId(auth);
    const phoneBinding = Boolean(session.profile?.phone);

    const shareReferralLink = () => {
      // `||` replaces an empty link as well as a missing one.
      const url = session.profile?.referral?.link || buildConfig.WEBVIEW_BASE_URL;
      const message = t('referral.shareMessage');
      void share({ url, message }, ({ action }) => {
        // Closing the share sheet without sharing doesn't count as a success.
        if (action !== 'sharedAction') return;
        Tracker.fire(EVT_TRACK_NAME.REFER_SUCCESS, accountId, phoneBinding);
      });
      // Runs without waiting for the share to finish, so it counts attempts, including abandoned
      // ones.
      Tracker.fire(EVT_TRACK_NAME.REFER, accountId);
      GTMTracker.trackEvent(APP_GTM_EVENT.SHARE, {
        Content: message,
        ContentType: ScreenNames.MEMBER_REFERRAL,
        ContentID: '',
      });
    };

    if (phoneBinding) return shareReferralLink();
    const props = getReferralAlertPropsByType('BindPhoneNumber', accountId, shareReferralLink);
    dispatch(PopUpAlertActions.openPopUpAlert(props));
  };
}
