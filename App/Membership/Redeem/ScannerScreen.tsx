import { useTranslate } from '@/I18n/translator';
import { navigate, replace } from '@/Navigation/actions';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch } from '@/Store/hooks';
import { PointScanActions } from '../Scanner/PointScanRedux';
import { ScannerWithOverlay } from '../Scanner/ScannerWithOverlay';
import { useScanOnce } from '../Scanner/useScanOnce';
import { ScannerActions } from './ScannerRedux';

/** The server expects URL-encoded codes with hyphens in place of slashes: "AB-12%20x" for "AB/12 x". */
const urlEncodeRedeemCode = (code: string) => encodeURIComponent(code).replaceAll('%2F', '-');

/** Scans a printed code and redeems it for points. */
export function ScannerScreen() {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { key } = useScreen();
  const onBarCodeRead = useScanOnce((data) =>
    dispatch(
      PointScanActions.codeScanned(
        (scanId) => replace(key, navigate('ScanResultScreen', { data, scanId })),
        (scanId) => ScannerActions.rewardsRedeemRequest(urlEncodeRedeemCode(data), scanId),
      ),
    ),
  );
  return <ScannerWithOverlay onBarCodeRead={onBarCodeRead} tooltip={t('scanQrCode')} />;
}
