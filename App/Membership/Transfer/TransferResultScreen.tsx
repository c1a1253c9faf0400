/*
 * Shows how a point transfer ended, for the member who scanned a code or for one who opened a
 * notification. The route parameters decide which: after a scan the outcome is looked up in the
 * store by scan ID, whereas a notification already reports a completed transfer. Both paths end in
 * `TransferSuccess`, whose `kind` is meant from the viewer's side.
 */
import { useEffect } from 'react';
import { memberIdSelector, useCloseScreenAfterSignOut } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { useTranslate } from '@/I18n/translator';
import { useScreen } from '@/Navigation/useNavigation';
import { useSelector } from '@/Store/hooks';
import { TransactionResultView } from '../Scanner/TransactionResultView';
import { useScanResult } from '../Scanner/useScanResult';
import { type TransferKind, transfers } from './transfers';

export const CollectPointScanResultScreen = () => <TransferResultScreen kind="collect" />;
export const PayPointScanResultScreen = () => <TransferResultScreen kind="pay" />;

function TransferResultScreen({ kind }: { kind: TransferKind }) {
  const { params } = useScreen<'CollectPointScanResultScreen' | 'PayPointScanResultScreen'>();
  if (!params) return null;
  // The presence of the `data` key, not its value, marks parameters that come from the scanner.
  return 'data' in params ? (
    <TransferResultAfterScan kind={kind} {...params} />
  ) : (
    <TransferResultFromNotification kind={kind} {...params} />
  );
}

type ScannedProps = { kind: TransferKind; scanId?: string; amount: number };

/** The result of a transfer that this member has started by scanning a code. */
function TransferResultAfterScan({ kind, scanId, amount }: ScannedProps) {
  const { requestSelector, texts } = transfers[kind];
  const t = useTranslate();
  const request = useScanResult(scanId, requestSelector);
  if (!request) return <ListLoadingFooter />;
  // Shown as being processed and not as a failure, because the points may have been transferred
  // and the member might otherwise pay twice.
  if (request === 'unknown' || request.isOutcomeUnknown) {
    return (
      <TransactionResultView
        success
        headerText={t('wallet.handling')}
        tipsText={t(texts.successTips)}
      />
    );
  }
  if (request.error) {
    return (
      <TransactionResultView
        success={false}
        headerTextIcon="icoTransactionError"
        headerText={t(texts.failure)}
        headerAmountText={request.errorMessage}
        tipsText={t(texts.failureTips)}
      />
    );
  }
  // The amount comes from the route parameters; the stored record doesn't contain it.
  return <TransferSuccess kind={kind} amount={amount} />;
}

type NotifiedProps = {
  /** What `actor` did: "pay" means that `actor` has paid the other member. */
  kind: TransferKind;
  amount: number;
  actor?: string;
  targetAccountId?: string;
};

/** The result of a transfer that was reported in a notification. */
function TransferResultFromNotification({ kind, amount, actor, targetAccountId }: NotifiedProps) {
  const isOwner = useCloseScreenAfterSignOut('member');
  const accountId = useSelector(memberIdSelector);
  const { trackingEvent } = transfers[kind];
  // Tracks the transfer from the actor's side, whoever is looking. If `kind` is "pay", `actor` 8
  // and `targetAccountId` 7, the payee is 7 and the payer 8.
  useEffect(() => {
    const [payeeAccountId, payerAccountId] =
      kind === 'collect' ? [actor, targetAccountId] : [targetAccountId, actor];
    Tracker.trackEvent(
      trackingEvent.category,
      trackingEvent.action,
      toGaPiwikData({ amount, payeeAccountId, payerAccountId }),
    );
  }, [kind, amount, actor, targetAccountId, trackingEvent]);
  // Compares as strings because `actor` is a string while the account ID may be a number.
  const isActor = String(accountId) === String(actor);
  // Must stay below the hooks, since React requires the same hooks to run on every render.
  if (!isOwner) return null;
  // The other member sees the reverse: if the actor has paid, the viewer has collected.
  return <TransferSuccess kind={isActor ? kind : oppositeKinds[kind]} amount={amount} />;
}

const oppositeKinds = { collect: 'pay', pay: 'collect' } as const;

/**
 * Expects `kind` to say what the viewer did, so callers must swap it beforehand if someone else
 * acted.
 */
function TransferSuccess({ kind, amount }: { kind: TransferKind; amount: number }) {
  const { texts, successIcon } = transfers[kind];
  const t = useTranslate();
  return (
    <TransactionResultView
      success
      headerTextIcon={successIcon}
      headerText={t(texts.success)}
      headerAmountText={t(texts.amount, { amount })}
      tipsText={t(texts.successTips)}
    />
  );
}
