import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';

export const membership: Feature = {
  slices: [],
  workers: [],
  routes: {
    main: {
      CollectPointScanResultScreen: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('collectPointScanResultScreen') }),
      },
      CollectPointScannerScreen: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('collectPointScannerScreen') }),
      },
      CollectPointScreen: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('collectPointScreen') }),
      },
      CouponV2: {
        screen: () => EmptyScreen,
        options: ({ headerTitle }) => ({ title: headerTitle }),
      },
      MemberReferral: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('memberReferralScreen') }),
      },
      MyMembershipPoint: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('myMembershipPoint') }),
      },
      MyTicketOrdersScreen: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('myTicket') }),
      },
      MyTicketsScreen: { screen: () => EmptyScreen, options: () => ({ title: t('myTicket') }) },
      PayPointScanResultScreen: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('payPointScanResultScreen') }),
      },
      PayPointScannerScreen: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('payPointScannerScreen') }),
      },
      PayPointScreen: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('payPointScreen') }),
      },
      ScanResultScreen: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('scanResultScreen') }),
      },
      ScannerScreen: { screen: () => EmptyScreen, options: () => ({ title: t('scannerScreen') }) },
      TransactionListScreen: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('transactionRecord') }),
      },
      UserTimeBasedQrCode: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('userTimeBasedQrCodeScreen') }),
      },
      WalletV2: {
        stack: {
          WalletHomeWebView: {
            screen: () => EmptyScreen,
            options: () => ({ title: t('myWallet') }),
          },
          QRCodeScanner: { screen: () => EmptyScreen, options: () => ({ title: t('myWallet') }) },
        },
      },
    },
  },
};
