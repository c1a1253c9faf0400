import { useTexts } from '@/I18n/translator';
import { navigate, reset } from '@/Navigation/actions';
import { useDispatch } from '@/Store/hooks';
import { ScannerWithOverlay } from '../Scanner/ScannerWithOverlay';
import { useFirstRead } from '../Scanner/useFirstRead';

/** Reads a printed code that is worth points. */
export function ScannerScreen() {
  const t = useTexts();
  const dispatch = useDispatch();
  const onBarCodeRead = useFirstRead((data) =>
    // The result takes the scanner's place: every way out of it leads to the points.
    dispatch(reset([navigate('MyMembershipPoint'), navigate('ScanResultScreen', { data })])),
  );
  return <ScannerWithOverlay onBarCodeRead={onBarCodeRead} tooltip={t('scanQrCode')} />;
}
