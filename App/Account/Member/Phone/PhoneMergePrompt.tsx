/*
 * Connects the merge prompt to the phone OTP state in the store. An error code for a used number
 * opens the prompt, and the user's answer either resets that state or requests a code for the
 * merge. Both answers are tracked first.
 */
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { useTranslate } from '@/I18n/translator';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useSelector, useStore } from '@/Store/hooks';
import { AccountErrorCodes } from '../AccountErrorCodes';
import { SessionActions } from '../SessionRedux';
import { AccountMergePrompt } from './AccountMergePrompt';
import { trackAccountMerge } from './trackAccountMerge';

type Props = { phoneNumber: string; onDecline?: () => void };

/** Offers to merge two accounts if the phone number belongs to another account. Requests a code if the user agrees. */
export function PhoneMergePrompt({ phoneNumber, onDecline }: Props) {
  const t = useTranslate();
  const { dispatch, getState } = useStore();
  const isFocused = useIsScreenFocused();
  // May lack some texts or all of them. Each missing one falls back to the default config.
  const { accountMerge } = useSelector(({ app }) => app.appConfig);
  const { status, errorCode } = useSelector(({ session }) => session.otp.phone);

  const trackChoice = (item_text: string) =>
    trackAccountMerge(getState(), EVT_ACTION.ACCOUNT_MERGE_CLICK, { item_text });
  // Two screens render this prompt from the same state, so only the focused one may show it. It
  // stays open until the error code changes or the screen loses focus.
  return (
    <AccountMergePrompt
      isOpen={isFocused && errorCode === AccountErrorCodes.BIND_PHONE_USED}
      isLoading={status === 'requesting'}
      onPressCancel={() => {
        trackChoice(t('accountMerge.cancelMerge'));
        dispatch(SessionActions.resetOtp());
        onDecline?.();
      }}
      onPressConfirm={() => {
        trackChoice(t('accountMerge.confirmMerge'));
        // The number is already known to be used, so `'0'` skips that check.
        dispatch(SessionActions.requestPhoneOtpRequest('merge', phoneNumber, '0'));
      }}
      accountMergeText={{ ...DefaultAppConfig.accountMerge.text, ...accountMerge?.text }}
    />
  );
}
