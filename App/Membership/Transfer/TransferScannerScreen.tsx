import { useCloseScreenAfterSignOut } from '@/Account';
import { useTranslate } from '@/I18n/translator';
import { navigate, reset } from '@/Navigation/actions';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch } from '@/Store/hooks';
import { PointScanActions } from '../Scanner/PointScanRedux';
import { ScannerWithOverlay } from '../Scanner/ScannerWithOverlay';
import { useScanOnce } from '../Scanner/useScanOnce';
import { type TransferKind, transfers } from './transfers';

export const CollectPointScannerScreen = () => <TransferScannerScreen kind="collect" />;
export const PayPointScannerScreen = () => <TransferScannerScreen kind="pay" />;

/** Scans the QR code of another member. Accepts any code, because only the server can validate it. */
function TransferScannerScreen({ kind }: { kind: TransferKind }) {
  const { resultRoute, request, texts } = transfers[kind];
  const t = useTranslate();
  useCloseScreenAfterSignOut('member');
  const dispatch = useDispatch();
  const { params } = useScreen<'CollectPointScannerScreen' | 'PayPointScannerScreen'>();
  const amount = params?.amount ?? 0;
  const onBarCodeRead = useScanOnce((data) =>
    dispatch(
      PointScanActions.codeScanned(
        (scanId) =>
          reset([navigate('MyMembershipPoint'), navigate(resultRoute, { amount, data, scanId })]),
        (scanId) => request(data, amount, scanId),
      ),
    ),
  );
  return (
    <ScannerWithOverlay
      message={t(texts.amount, { amount })}
      tooltip={t(texts.scannerTips)}
      onBarCodeRead={onBarCodeRead}
    />
  );
}
