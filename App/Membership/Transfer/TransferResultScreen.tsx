import { useEffect } from 'react';
import { memberIdSelector, useCloseAfterSignOut } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { ListLoadingFooter } from '@/Components/Loading/ListLoadingFooter';
import { useTranslate } from '@/I18n/translator';
import { useScreen } from '@/Navigation/useNavigation';
import { useSelector } from '@/Store/hooks';
import { TransactionResultView } from '../Scanner/TransactionResultView';
import { useScanOutcome } from '../Scanner/useScanOutcome';
import { type TransferKind, transfers } from './transfers';

export const CollectPointScanResultScreen = () => <TransferResultScreen kind="collect" />;
export const PayPointScanResultScreen = () => <TransferResultScreen kind="pay" />;

function TransferResultScreen({ kind }: { kind: TransferKind }) {
  const { params } = useScreen<'CollectPointScanResultScreen' | 'PayPointScanResultScreen'>();
  if (!params) return null;
  return 'data' in params ? (
    <Scanned kind={kind} {...params} />
  ) : (
    <Noticed kind={kind} {...params} />
  );
}

type ScannedProps = { kind: TransferKind; scan?: string; amount: number };

/** What this member does himself, by scanning a code. */
function Scanned({ kind, scan, amount }: ScannedProps) {
  const { answer: read, texts } = transfers[kind];
  const t = useTranslate();
  const answer = useScanOutcome(scan, read);
  if (!answer) return <ListLoadingFooter />;
  if (answer === 'unknown' || answer.isUnknown) {
    return (
      <TransactionResultView
        success
        headerText={t('wallet.handling')}
        tipsText={t(texts.successTips)}
      />
    );
  }
  if (answer.error) {
    return (
      <TransactionResultView
        success={false}
        headerTextIcon="icoTransactionError"
        headerText={t(texts.failure)}
        headerAmountText={answer.errorMessage}
        tipsText={t(texts.failureTips)}
      />
    );
  }
  return <Success kind={kind} amount={amount} />;
}

type NoticedProps = {
  kind: TransferKind;
  amount: number;
  actor?: string;
  targetAccountId?: string;
};

/** What somebody has done with a code. Where it was this member's, the one who paid is the other. */
function Noticed({ kind, amount, actor, targetAccountId }: NoticedProps) {
  const isOwner = useCloseAfterSignOut('member');
  const accountId = useSelector(memberIdSelector);
  const { noticeView } = transfers[kind];
  useEffect(() => {
    const [payeeAccountId, payerAccountId] =
      kind === 'collect' ? [actor, targetAccountId] : [targetAccountId, actor];
    Tracker.trackEvent(
      noticeView.category,
      noticeView.action,
      toGaPiwikData({ amount, payeeAccountId, payerAccountId }),
    );
  }, [kind, amount, actor, targetAccountId, noticeView]);
  const isOwnDoing = String(accountId) === String(actor);
  if (!isOwner) return null;
  return <Success kind={isOwnDoing ? kind : counterparts[kind]} amount={amount} />;
}

const counterparts = { collect: 'pay', pay: 'collect' } as const;

function Success({ kind, amount }: { kind: TransferKind; amount: number }) {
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
