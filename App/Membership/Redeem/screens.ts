import type { Screens } from '@/Navigation/feature';
import { forMembers } from '../MemberOffer';
import { ScannerScreen } from './ScannerScreen';
import { ScanResultScreen } from './ScanResultScreen';

export const redeemScreens: Screens = {
  ScanResultScreen: () => ScanResultScreen,
  ScannerScreen: forMembers(() => ScannerScreen),
};
