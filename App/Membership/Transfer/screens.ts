import type { Screens } from '@/Navigation/feature';
import { membersOnly } from '../MembershipPrompt';
import { CollectPointScreen, PayPointScreen } from './AmountScreen';
import { CollectPointScanResultScreen, PayPointScanResultScreen } from './TransferResultScreen';
import { CollectPointScannerScreen, PayPointScannerScreen } from './TransferScannerScreen';

export const transferScreens: Screens = {
  CollectPointScanResultScreen: () => CollectPointScanResultScreen,
  CollectPointScannerScreen: () => CollectPointScannerScreen,
  CollectPointScreen: membersOnly(() => CollectPointScreen),
  PayPointScanResultScreen: () => PayPointScanResultScreen,
  PayPointScannerScreen: () => PayPointScannerScreen,
  PayPointScreen: membersOnly(() => PayPointScreen),
};
