import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { PopUpAlertActions } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { useTranslate } from '@/I18n/translator';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useStore } from '@/Store/hooks';
import { SessionActions } from '../SessionRedux';
import { getAccountMergePopupProps, getMergeSuccessToast } from './getAccountMergePopupProps';
import { trackAccountMerge } from './trackAccountMerge';

/** Time until the success popup closes automatically, in milliseconds. */
const POPUP_DURATION = 5000;
/** Duration of the popup's closing animation, in milliseconds. The app navigates when the animation has ended. */
const CLOSE_DURATION = 300;

/** Returns functions that show the result of a merge. After a success, the app navigates when the popup closes. */
export function useAccountMergePopup() {
  const t = useTranslate();
  const { dispatch, getState } = useStore();
  const isFocused = useIsScreenFocused();
  const [isClosed, setClosed] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const closeAfter = (time: number) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      timer.current = undefined;
      dispatch(PopUpAlertActions.closePopUpAlert());
      setClosed(true);
    }, time);
  };
  const redirect = useEffectEvent(() => dispatch(SessionActions.redirectLogin()));
  // Navigate when the popup has closed and this screen is focused. The user may have opened another screen meanwhile.
  useEffect(() => {
    if (isClosed && isFocused) redirect();
  }, [isClosed, isFocused]);
  useEffect(
    () => () => {
      if (timer.current === undefined) return;
      clearTimeout(timer.current);
      dispatch(PopUpAlertActions.closePopUpAlert());
      // The user may not have read the popup, which closes together with this screen. So repeat the result in a toast.
      dispatch(getMergeSuccessToast());
    },
    [dispatch],
  );

  const trackResult = (merge_status: string, merge_ref: number | null) =>
    trackAccountMerge(getState(), EVT_ACTION.ACCOUNT_MERGE_COMPLETED, { merge_status, merge_ref });
  return {
    showSuccessPopup() {
      trackResult('succeed', null);
      const callbackAction = () => closeAfter(CLOSE_DURATION);
      dispatch(
        PopUpAlertActions.openPopUpAlert(
          getAccountMergePopupProps({ mergeSuccess: true, callbackAction }),
        ),
      );
      closeAfter(POPUP_DURATION);
    },
    showFailedPopup(errorCode: number | null) {
      trackResult('failed', errorCode);
      const callbackAction = () =>
        trackAccountMerge(getState(), EVT_ACTION.ACCOUNT_MERGE_RETRY, {
          item_text: t('accountMerge.retry'),
        });
      dispatch(
        PopUpAlertActions.openPopUpAlert(
          getAccountMergePopupProps({ mergeSuccess: false, errorCode, callbackAction }),
        ),
      );
    },
  };
}
