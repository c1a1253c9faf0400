/*
 * Shows the outcome of one scan, which `useScanResult` looks up in the `scanner` slice by the scan
 * ID from the route. Until there is an outcome, a loading indicator is shown. An unknown outcome
 * is turned into a record of the same shape as a server result, so the rendering needs no separate
 * case for it. The scan is tracked once the server's result is there.
 */
import { useEffect, useEffectEvent } from 'react';
import { getSsoAccountId } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { useHeader } from '@/Components/Header/useHeader';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { useTranslate } from '@/I18n/translator';
import { useScreen } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';
import { TransactionResultView } from '../Scanner/TransactionResultView';
import { useScanResult } from '../Scanner/useScanResult';
import { createUnknownOutcomeResult, INVALID_CODE } from './redeemResults';
import { ScannerRecord } from './ScannerRedux';

/** The result of redeeming a printed code. The server sends the texts. */
export function ScanResultScreen() {
  const t = useTranslate();
  const { getState } = useStore();
  const { params } = useScreen<'ScanResultScreen'>();
  const data = params?.data ?? '';
  const outcome = useScanResult(params?.scanId, ({ scanner }) => scanner);
  // Compare `outcome`, not `result`, to find out whether the server has answered: after this line
  // an unknown outcome is a record as well.
  const result = outcome === 'unknown' ? createUnknownOutcomeRecord() : outcome;
  useHeader({ title: result?.title ?? '' });

  const trackScanEvent = useEffectEvent(() => {
    if (!result) return;
    const isCodeInvalid = result.errorCode === INVALID_CODE;
    const payload = toGaPiwikData({
      couponCode: isCodeInvalid ? 'Invalid' : data,
      status: getRedeemStatus(result.error, isCodeInvalid),
      accountId: getSsoAccountId(getState().auth),
    });
    Tracker.trackEvent(EVT_CATEGORY.MY_POINT_SCAN_RESULT_VIEW, EVT_ACTION.SCAN, payload);
  });
  // False for the string 'unknown', so an unknown outcome isn't tracked as a success or a failure.
  // The effect depends on this boolean and not on the record, so a new record object doesn't send
  // the event again.
  const hasResponse = typeof outcome === 'object';
  useEffect(() => {
    if (hasResponse) trackScanEvent();
  }, [hasResponse]);

  if (!result) return <ListLoadingFooter />;
  const { error, icon, header, body, amount, footer } = result;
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

/**
 * `error: true` makes the view show a failure with the `body` text instead of an amount. The
 * record fills the fields that aren't given with their defaults.
 */
const createUnknownOutcomeRecord = () =>
  ScannerRecord({ ...createUnknownOutcomeResult(), error: true });

/**
 * The error is checked first, so the code only matters for a rejection. A rejection with any code
 * other than `INVALID_CODE` counts as 'FailPolicy'.
 */
function getRedeemStatus(error: true | null, isCodeInvalid: boolean) {
  if (!error) return 'Success';
  return isCodeInvalid ? 'FailInvalidCode' : 'FailPolicy';
}
