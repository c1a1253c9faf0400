import type { PopUpAlertProps } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { t } from '@/I18n/translator';
import { Images } from '@/Themes/Images';
import { memberErrorText } from '../memberErrorText';

type Outcome = {
  mergeSuccess: boolean;
  errorCode?: number | null;
  /** Called when the reader presses the one button. */
  callbackAction: () => void;
};

const { icoMergeSuccess, icoMergeFailure } = Images.accountMergePopup;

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
  message: mergeSuccess ? t('accountMerge.mergeSuccess') : memberErrorText(errorCode ?? 0),
  icon: mergeSuccess ? icoMergeSuccess : icoMergeFailure,
  positiveText: t(mergeSuccess ? 'continue' : 'accountMerge.retry'),
  onPressPositive: { func: callbackAction },
  cancelable: false,
});
