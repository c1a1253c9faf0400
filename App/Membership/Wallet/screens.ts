import type { Screens } from '@/Navigation/feature';
import { CouponV2 } from './CouponV2';
import { WalletHomeWebView } from './WalletHomeWebView';

export const walletScreens: Screens = {
  CouponV2: () => CouponV2,
  WalletHomeWebView: () => WalletHomeWebView,
};
