/*
 * Maps the redeem routes to their components. Only the scanner is wrapped for members; the result
 * screen isn't.
 */
import type { Screens } from '@/Navigation/feature';
import { createMembersOnlyScreen } from '../MembershipPrompt';
import { ScannerScreen } from './ScannerScreen';
import { ScanResultScreen } from './ScanResultScreen';

export const redeemScreens: Screens = {
  ScanResultScreen: () => ScanResultScreen,
  ScannerScreen: createMembersOnlyScreen(() => ScannerScreen),
};
