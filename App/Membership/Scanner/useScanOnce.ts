import { useRef } from 'react';
import { Vibration } from 'react-native';

/**
 * Wraps `onScan` so that it runs for the first code only. The camera reports each visible code repeatedly.
 *
 *   <ScannerWithOverlay onBarCodeRead={useScanOnce((data) => dispatch(setQrCodeValue(data)))} />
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
