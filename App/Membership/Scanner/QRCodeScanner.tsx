/*
 * Hands the text of the first scanned code to the store and closes its own screen.
 */
import { useTranslate } from '@/I18n/translator';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { useDispatch } from '@/Store/hooks';
import { QRCodeActions } from './QRCodeRedux';
import { ScannerWithOverlay } from './ScannerWithOverlay';
import { useScanOnce } from './useScanOnce';

/** Scans a code for the web page that requested it. */
export function QRCodeScanner() {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { close } = useNavigation();
  const { key } = useScreen();
  const onBarCodeRead = useScanOnce((data) => {
    // The text is in the store before the screen begins to close, so it is already there for code
    // that reads it afterwards.
    dispatch(QRCodeActions.setQrCodeValue(data));
    close(key);
  });
  return (
    <ScannerWithOverlay onBarCodeRead={onBarCodeRead} tooltip={t('wallet.pleaseScanQrCode')} />
  );
}
