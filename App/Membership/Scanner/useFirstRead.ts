import { useRef } from 'react';
import { Vibration } from 'react-native';

/**
 * The camera tells a code many times, and may see several. A scanner takes one text and no other:
 *
 *   <ScannerWithOverlay onBarCodeRead={useFirstRead((data) => dispatch(setQrCodeValue(data)))} />
 */
export function useFirstRead(take: (data: string) => void): (data: string) => void {
  const isTaken = useRef(false);
  return (data) => {
    if (isTaken.current || !data) return;
    isTaken.current = true;
    Vibration.vibrate(500);
    take(data);
  };
}
