import type { PopUpAlertProps } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import { Images } from '@/Themes/Images';
import { AccountErrorCodes } from '../AccountErrorCodes';

type Outcome = {
  mergeSuccess: boolean;
  errorCode?: number | null;
  /** Called when the reader presses the one button. */
  callbackAction: () => void;
};

const { icoMergeSuccess, icoMergeFailure } = Images.accountMergePopup;

const getErrorStringKey = (errorCode: number | null | undefined) =>
  errorCode === AccountErrorCodes.ALREADY_HAS_PHONE
    ? 'accountMerge.errorMessage.alreadyHasPhone'
    : 'accountMerge.errorMessage.mergeFailure';

/** For who has left the screen that would say more: a merge can't be undone. */
export function getMergeSuccessToast() {
  const [news = ''] = t('accountMerge.mergeSuccess').split('\n');
  return ToastrActions.addToast(news, 'SUCCESS');
}

/** Says how a merge has ended. */
export const getAccountMergePopupProps = ({
  mergeSuccess,
  errorCode,
  callbackAction,
}: Outcome): PopUpAlertProps => ({
  alertName: 'accountMergeResultAlert',
  message: t(mergeSuccess ? 'accountMerge.mergeSuccess' : getErrorStringKey(errorCode)),
  icon: mergeSuccess ? icoMergeSuccess : icoMergeFailure,
  positiveText: t(mergeSuccess ? 'continue' : 'accountMerge.retry'),
  onPressPositive: { func: callbackAction },
  cancelable: false,
});
