import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { PopUpAlertActions } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { useTranslate } from '@/I18n/translator';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useStore } from '@/Store/hooks';
import { SessionActions } from '../SessionRedux';
import { getAccountMergePopupProps, getMergeSuccessToast } from './getAccountMergePopupProps';
import { trackMerge } from './trackMerge';

/** In milliseconds: how long the good news stays, and how long it takes to go when pressed. */
const [READING, CLOSING] = [5000, 300];

/** Tells how a merge has ended. After a good end the reader goes on, by pressing or by itself, once. */
export function useMergeResult() {
  const t = useTranslate();
  const { dispatch, getState } = useStore();
  const isSeen = useIsScreenFocused();
  const [isOver, setOver] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const goOnIn = (time: number) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      timer.current = undefined;
      dispatch(PopUpAlertActions.closePopUpAlert());
      setOver(true);
    }, time);
  };
  const goOn = useEffectEvent(() => dispatch(SessionActions.redirectLogin()));
  // Who has followed a link meanwhile stays there, and goes on when he is back.
  useEffect(() => {
    if (isOver && isSeen) goOn();
  }, [isOver, isSeen]);
  useEffect(
    () => () => {
      if (timer.current === undefined) return;
      clearTimeout(timer.current);
      dispatch(PopUpAlertActions.closePopUpAlert());
      // The screen may have been sliding away as the news came.
      dispatch(getMergeSuccessToast());
    },
    [dispatch],
  );

  const tell = (merge_status: string, merge_ref: number | null) =>
    trackMerge(getState(), EVT_ACTION.ACCOUNT_MERGE_COMPLETED, { merge_status, merge_ref });
  return {
    showSuccessPopup() {
      tell('succeed', null);
      const callbackAction = () => goOnIn(CLOSING);
      dispatch(
        PopUpAlertActions.openPopUpAlert(
          getAccountMergePopupProps({ mergeSuccess: true, callbackAction }),
        ),
      );
      goOnIn(READING);
    },
    showFailedPopup(errorCode: number | null) {
      tell('failed', errorCode);
      const callbackAction = () =>
        trackMerge(getState(), EVT_ACTION.ACCOUNT_MERGE_RETRY, {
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
