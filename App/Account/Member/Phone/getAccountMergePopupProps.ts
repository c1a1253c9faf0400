import type { PopUpAlertProps } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import { Images } from '@/Themes/Images';
import { memberErrorText } from '../memberErrorText';

type Outcome = {
  mergeSuccess: boolean;
  errorCode?: number | null;
  /** Called when the user presses the button. */
  callbackAction: () => void;
};

const { icoMergeSuccess, icoMergeFailure } = Images.accountMergePopup;

/** Only use this toast if `VerifyPhoneNumber` has closed. Otherwise that screen shows the result in a popup. */
export function getMergeSuccessToast() {
  const [firstLine = ''] = t('accountMerge.mergeSuccess').split('\n');
  return ToastrActions.addToast(firstLine, 'SUCCESS');
}

/** Returns the props of the popup that shows the result of a merge. */
export const getAccountMergePopupProps = ({
  mergeSuccess,
  errorCode,
  callbackAction,
}: Outcome): PopUpAlertProps => ({
  alertName: 'accountMergeResultAlert',
  message: mergeSuccess ? t('accountMerge.mergeSuccess') : memberErrorText(errorCode ?? 0),
  icon: mergeSuccess ? icoMergeSuccess : icoMergeFailure,
  positiveText: t(mergeSuccess ? 'continue' : 'accountMerge.retry'),
  onPressPositive: { func: callbackAction },
  cancelable: false,
});
