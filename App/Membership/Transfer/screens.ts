import type { Screens } from '@/Navigation/feature';
import { forMembers } from '../MemberOffer';
import { CollectPointScreen, PayPointScreen } from './AmountScreen';
import { CollectPointScanResultScreen, PayPointScanResultScreen } from './TransferResultScreen';
import { CollectPointScannerScreen, PayPointScannerScreen } from './TransferScannerScreen';

export const transferScreens: Screens = {
  CollectPointScanResultScreen: () => CollectPointScanResultScreen,
  CollectPointScannerScreen: () => CollectPointScannerScreen,
  CollectPointScreen: forMembers(() => CollectPointScreen),
  PayPointScanResultScreen: () => PayPointScanResultScreen,
  PayPointScannerScreen: () => PayPointScannerScreen,
  PayPointScreen: forMembers(() => PayPointScreen),
};
