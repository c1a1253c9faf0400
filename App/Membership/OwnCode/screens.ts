/*
 * Maps the route name to a function that returns the QR code screen.
 */
import type { Screens } from '@/Navigation/feature';
import { UserTimeBasedQrCodeScreen } from './UserTimeBasedQrCodeScreen';

export const ownCodeScreens: Screens = {
  UserTimeBasedQrCode: () => UserTimeBasedQrCodeScreen,
};
