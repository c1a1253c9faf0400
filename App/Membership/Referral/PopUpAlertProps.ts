/*
 * Builds the props of the alerts around referrals: the result of redeeming a code, the warning
 * before inviting without a phone number, and the request to bind one. All but the general error
 * alert spread a shared base first and then add their own name, icon, message and positive button.
 * The order matters, because the invitation warning replaces the base's negative button with
 * "continue". Nothing is dispatched here: buttons only carry a navigation action or a callback,
 * along with their tracking parameters.
 */
import { EVT_TRACK_NAME } from '@/Analytics/trackingTables';
import type { AlertTracking, PopUpAlertProps } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { type PlainTextKey, t } from '@/I18n/translator';
import { navigate } from '@/Navigation/actions';
import { Images } from '@/Themes/Images';
import { MyMembershipPointActions } from '../Points/MyMembershipPointRedux';

/*
 * These functions create the props of referral alerts, for `openPopUpAlert()`. They use `accountId` only for analytics.
 */

const { gift, giftError, mobileError } = Images.referral;

/**
 * Null is allowed and is passed on to the tracking parameters as it is.
 */
type AccountId = string | null;
/**
 * The shared props append `_SHOW`, `_CROSS_BTN` and `_DISMISS_BTN` to a prefix. A new prefix
 * therefore needs these three keys in `EVT_TRACK_NAME`, or the code doesn't compile.
 */
type PopupEventPrefix =
  'REFERRAL_SUCCESS_POPUP' | 'REFERRAL_FAILURE_POPUP' | 'MOBILE_BINDING_POPUP';

/**
 * Takes the key of an event and looks up its value in the table, so callers never pass the tracked
 * value itself.
 */
const createAlertTracking = (
  event: keyof typeof EVT_TRACK_NAME,
  accountId: AccountId,
): AlertTracking => ({
  event: EVT_TRACK_NAME[event],
  eventParams: accountId,
});

/** Returns the props that all dismissible alerts share. Their second button is "not yet". */
const createDismissibleAlertProps = (
  eventPrefix: PopupEventPrefix,
  accountId: AccountId,
): PopUpAlertProps => ({
  cancelable: true,
  onShowEventTrackParams: createAlertTracking(`${eventPrefix}_SHOW`, accountId),
  onCancelEventTrackParams: createAlertTracking(`${eventPrefix}_CROSS_BTN`, accountId),
  negativeText: t('referral.notYet'),
  onPressNegative: {
    eventTrackParams: createAlertTracking(`${eventPrefix}_DISMISS_BTN`, accountId),
  },
});

/**
 * `message` is a key rather than a text, so it is translated when an alert is created and not when
 * the module loads.
 */
type FailureAlert = { alertName: string; message: PlainTextKey };

/**
 * Holds only the error codes that have an alert of their own. `Partial` makes a lookup possibly
 * `undefined`, so the compiler insists on a fallback.
 */
const failureAlerts: Readonly<Partial<Record<number, FailureAlert>>> = {
  8001: {
    alertName: 'referralPeriodExceededAlert',
    message: 'referral.redemptionPeriodExceeded.message',
  },
  8002: { alertName: 'alreadyReferredAlert', message: 'referral.alreadyReferred.message' },
};
/**
 * Covers the remaining codes. For example, 8000 and 8003 to 8005 have separate error texts in the
 * referral saga but share this alert.
 */
const defaultFailureAlert: FailureAlert = {
  alertName: 'referralFailAlert',
  message: 'referral.referralFail.message',
};

/** Returns the alert with the result of redeeming a referral code. `responseCode` is 200 or the server's error code. */
export function getReferralAlertPropsByResponseCode(
  responseCode: number | undefined,
  point: number | undefined,
  accountId: AccountId,
): PopUpAlertProps {
  // Success depends on the code alone. If the server sent no points, the placeholder is filled
  // with an empty string, so the message reads as a sentence without a number.
  if (responseCode === 200) {
    return {
      ...createDismissibleAlertProps('REFERRAL_SUCCESS_POPUP', accountId),
      alertName: 'referralSuccessAlert',
      icon: gift,
      message: t('referral.referralSuccess.message', { point: point ?? '' }),
      positiveText: t('referral.goToCheck'),
      onPressPositive: {
        action: navigate('MyMembershipPoint'),
        eventTrackParams: createAlertTracking('REFERRAL_SUCCESS_POPUP_VIEW_BTN', accountId),
      },
    };
  }
  // A missing code becomes 0, which has no entry, so it leads to the default alert just like an
  // unlisted code. 8002 finds 'alreadyReferredAlert', while 8004 falls back to
  // 'referralFailAlert'.
  const { alertName, message } = failureAlerts[responseCode ?? 0] ?? defaultFailureAlert;
  // The failure prefix keeps the show, close and dismiss events apart from those of a success. The
  // positive button opens the invitation screen, so a member whose code was refused can still
  // invite friends.
  return {
    ...createDismissibleAlertProps('REFERRAL_FAILURE_POPUP', accountId),
    alertName,
    icon: giftError,
    message: t(message),
    positiveText: t('referral.goToInvite'),
    onPressPositive: {
      action: navigate('MemberReferral'),
      eventTrackParams: createAlertTracking('REFERRAL_FAILURE_POPUP_REFER_BTN', accountId),
    },
  };
}

/** Returns an alert for a member who invites friends. "BindPhoneNumber" warns that the member will earn no points. */
export const getReferralAlertPropsByType = (
  type: 'BindPhoneNumber' | 'other',
  accountId: AccountId,
  inviteAnyway: () => void,
): PopUpAlertProps =>
  type === 'BindPhoneNumber'
    ? {
        ...createDismissibleAlertProps('MOBILE_BINDING_POPUP', accountId),
        alertName: 'phoneNotBindedAlert',
        icon: mobileError,
        message: t('referral.phoneNotBindedForInvite.message'),
        negativeText: t('referral.continueInvite'),
        onPressNegative: {
          func: inviteAnyway,
          eventTrackParams: createAlertTracking('MOBILE_BINDING_POPUP_REFER_BTN', accountId),
        },
        positiveText: t('referral.goToBind'),
        onPressPositive: {
          action: navigate('BindPhoneNumber'),
          eventTrackParams: createAlertTracking('MOBILE_BINDING_POPUP_BIND_BTN', accountId),
        },
      }
    : {
        alertName: 'errorHappenRetry',
        icon: Images.logo,
        message: t('errorHappenRetry'),
        cancelable: true,
        negativeText: t('cancel'),
        positiveText: t('homeScreen'),
        onPressPositive: { action: navigate('Main') },
      };

/** Returns the alert that asks the user to bind a phone number. The app then redeems the referral code. */
export const getReferralAlertPropsByLoginState = (
  isMember: boolean,
  code: string,
  accountId: AccountId,
): PopUpAlertProps => ({
  ...createDismissibleAlertProps('MOBILE_BINDING_POPUP', accountId),
  alertName: 'phoneNotBindedAlert',
  icon: mobileError,
  message: t(isMember ? 'referral.phoneNotBinded.message' : 'referral.notLoggedIn.message'),
  positiveText: t(isMember ? 'referral.goToBind' : 'referral.goToLogin'),
  onPressPositive: {
    action: navigate('BindPhoneNumber', {
      successAction: MyMembershipPointActions.referralsRequest(code),
    }),
    eventTrackParams: createAlertTracking('MOBILE_BINDING_POPUP_BIND_BTN', accountId),
  },
});
