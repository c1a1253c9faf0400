import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';

export const membership: Feature = {
  slices: [],
  workers: [],
  routes: {
    main: {
      CollectPointScanResultScreen: { screen: () => EmptyScreen },
      CollectPointScannerScreen: { screen: () => EmptyScreen },
      CollectPointScreen: { screen: () => EmptyScreen },
      CouponV2: { screen: () => EmptyScreen },
      MemberReferral: { screen: () => EmptyScreen },
      MyMembershipPoint: { screen: () => EmptyScreen },
      MyTicketOrdersScreen: { screen: () => EmptyScreen },
      MyTicketsScreen: { screen: () => EmptyScreen },
      PayPointScanResultScreen: { screen: () => EmptyScreen },
      PayPointScannerScreen: { screen: () => EmptyScreen },
      PayPointScreen: { screen: () => EmptyScreen },
      ScanResultScreen: { screen: () => EmptyScreen },
      ScannerScreen: { screen: () => EmptyScreen },
      TransactionListScreen: { screen: () => EmptyScreen },
      UserTimeBasedQrCode: { screen: () => EmptyScreen },
      WalletV2: {
        stack: {
          WalletHomeWebView: { screen: () => EmptyScreen },
          QRCodeScanner: { screen: () => EmptyScreen },
        },
      },
    },
  },
};
