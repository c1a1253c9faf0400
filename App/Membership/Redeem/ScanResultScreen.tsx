import { useEffect, useEffectEvent } from 'react';
import { getSignOnId } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { useHeader } from '@/Components/Header/useHeader';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { useTranslate } from '@/I18n/translator';
import { useScreen } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';
import { TransactionResultView } from '../Scanner/TransactionResultView';
import { useScanOutcome } from '../Scanner/useScanOutcome';
import { INVALID_CODE, noAnswer } from './redeemAnswers';
import { ScannerRecord } from './ScannerRedux';

/** Shows in the service's words what has come of a printed code. */
export function ScanResultScreen() {
  const t = useTranslate();
  const { getState } = useStore();
  const { params } = useScreen<'ScanResultScreen'>();
  const data = params?.data ?? '';
  const outcome = useScanOutcome(params?.scan, ({ scanner }) => scanner);
  const answer = outcome === 'unknown' ? nothingKnown() : outcome;
  useHeader({ title: answer?.title ?? '' });

  const trackScanEvent = useEffectEvent(() => {
    if (!answer) return;
    const isInvalid = answer.errorCode === INVALID_CODE;
    const payload = toGaPiwikData({
      couponCode: isInvalid ? 'Invalid' : data,
      status: statusOf(answer.error, isInvalid),
      accountId: getSignOnId(getState().auth),
    });
    Tracker.trackEvent(EVT_CATEGORY.MY_POINT_SCAN_RESULT_VIEW, EVT_ACTION.SCAN, payload);
  });
  const isAnswered = typeof outcome === 'object';
  useEffect(() => {
    if (isAnswered) trackScanEvent();
  }, [isAnswered]);

  if (!answer) return <ListLoadingFooter />;
  const { error, icon, header, body, amount, footer } = answer;
  return (
    <TransactionResultView
      success={!error}
      headerTextIcon={icon}
      headerText={header}
      headerAmountText={error ? body : t('payPointScannerPointAmount', { amount })}
      tipsText={footer}
    />
  );
}

const nothingKnown = () => ScannerRecord({ ...noAnswer(), error: true });

function statusOf(error: true | null, isInvalid: boolean) {
  if (!error) return 'Success';
  return isInvalid ? 'FailInvalidCode' : 'FailPolicy';
}
