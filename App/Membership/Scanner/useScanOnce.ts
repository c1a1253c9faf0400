import { useRef } from 'react';
import { Vibration } from 'react-native';

/**
 * The camera tells a code many times, and may see several. A scanner takes one text and no other:
 *
 *   <ScannerWithOverlay onBarCodeRead={useFirstRead((data) => dispatch(setQrCodeValue(data)))} />
 */
export function useScanOnce(onScan: (data: string) => void): (data: string) => void {
  const hasScannedRef = useRef(false);
  return (data) => {
    if (hasScannedRef.current || !data) return;
    hasScannedRef.current = true;
    Vibration.vibrate(500);
    onScan(data);
  };
}
