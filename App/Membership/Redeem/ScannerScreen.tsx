import { useTexts } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { ScannerWithOverlay } from '../Scanner/ScannerWithOverlay';
import { useFirstRead } from '../Scanner/useFirstRead';

/** Reads a printed code that is worth points. */
export function ScannerScreen() {
  const t = useTexts();
  const { navigate } = useNavigation();
  const onBarCodeRead = useFirstRead((data) => navigate('ScanResultScreen', { data }));
  return <ScannerWithOverlay onBarCodeRead={onBarCodeRead} tooltip={t('scanQrCode')} />;
}
