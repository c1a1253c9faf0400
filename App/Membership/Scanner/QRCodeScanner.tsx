import { useTexts } from '@/I18n/translator';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { MOVE_DELAY, useScreen } from '@/Navigation/useNavigation';
import { useDispatch } from '@/Store/hooks';
import { QRCodeActions } from './QRCodeRedux';
import { ScannerWithOverlay } from './ScannerWithOverlay';
import { useFirstRead } from './useFirstRead';

/** Reads a code for the web page that asked for it. */
export function QRCodeScanner() {
  const t = useTexts();
  const dispatch = useDispatch();
  const { key } = useScreen();
  const onBarCodeRead = useFirstRead((data) => {
    dispatch(QRCodeActions.setQrCodeValue(data));
    // The reader may have gone on or back by then.
    setTimeout(() => dispatch(NavigationActions.closeWhenSeen(key)), MOVE_DELAY);
  });
  return (
    <ScannerWithOverlay onBarCodeRead={onBarCodeRead} tooltip={t('wallet.pleaseScanQrCode')} />
  );
}
