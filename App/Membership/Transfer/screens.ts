import type { Screens } from '@/Navigation/feature';
import { createMembersOnlyScreen } from '../MembershipPrompt';
import { CollectPointScreen, PayPointScreen } from './AmountScreen';
import { CollectPointScanResultScreen, PayPointScanResultScreen } from './TransferResultScreen';
import { CollectPointScannerScreen, PayPointScannerScreen } from './TransferScannerScreen';

export const transferScreens: Screens = {
  CollectPointScanResultScreen: () => CollectPointScanResultScreen,
  CollectPointScannerScreen: () => CollectPointScannerScreen,
  CollectPointScreen: createMembersOnlyScreen(() => CollectPointScreen),
  PayPointScanResultScreen: () => PayPointScanResultScreen,
  PayPointScannerScreen: () => PayPointScannerScreen,
  PayPointScreen: createMembersOnlyScreen(() => PayPointScreen),
};
