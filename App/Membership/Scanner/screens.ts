/*
 * Maps the route name of the scanner to its component.
 */
import type { Screens } from '@/Navigation/feature';
import { QRCodeScanner } from './QRCodeScanner';

export const scannerScreens: Screens = {
  QRCodeScanner: () => QRCodeScanner,
};
