import { ScreenNames } from '@/Analytics/ScreenNames';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { scannedCodeSlot } from '@/Web';
import { QRCode, QRCodeActions } from './QRCodeRedux';
import { ScannerScreen } from './Redeem/ScannerScreen';
import { QRCodeScanner } from './Scanner/QRCodeScanner';
import { MyTicketOrdersScreen } from './Tickets/MyTicketOrdersScreen';
import { MyTicketsScreen } from './Tickets/MyTicketsScreen';
import { TicketAlert } from './Tickets/TicketAlertRedux';
import { Tickets } from './Tickets/TicketsRedux';
import { ticketsWorkers } from './Tickets/TicketsSagas';
import { AccountIdToken } from './Wallet/AccountIdTokenRedux';
import { CouponV2 } from './Wallet/CouponV2';
import { WalletHomeWebView } from './Wallet/WalletHomeWebView';

scannedCodeSlot.fill({
  read: ({ walletV2 }) => walletV2.qrCode.qrCodeValue,
  reset: QRCodeActions.resetQrCodeValue,
});

export const membership: Feature = {
  slices: [QRCode, AccountIdToken, Tickets, TicketAlert],
  workers: [...ticketsWorkers],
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
        screen: () => CouponV2,
        options: ({ headerTitle, hideHeader }) => ({
          title: headerTitle,
          headerShown: hideHeader !== true,
        }),
      },
      MemberReferral: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.MEMBER_REFERRAL,
        options: () => ({ title: t('memberReferralScreen') }),
      },
      MyMembershipPoint: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.MY_MEMBERSHIP_POINT,
        options: () => ({ title: t('myMembershipPoint') }),
      },
      MyTicketOrdersScreen: {
        screen: () => MyTicketOrdersScreen,
        screenName: ScreenNames.MY_TICKET,
        options: () => ({ title: t('myTicket'), gestureEnabled: false }),
      },
      MyTicketsScreen: {
        screen: () => MyTicketsScreen,
        options: () => ({ title: t('myTicket'), gestureEnabled: false }),
      },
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
      // Not only the wallet's page asks for it.
      QRCodeScanner: { screen: () => QRCodeScanner, options: () => ({ title: t('myWallet') }) },
      ScanResultScreen: {
        screen: () => EmptyScreen,
        options: () => ({ title: t('scanResultScreen') }),
      },
      ScannerScreen: {
        screen: () => ScannerScreen,
        screenName: ScreenNames.SCANNER,
        options: () => ({ title: t('scannerScreen') }),
      },
      TransactionListScreen: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.TRANSACTION_RECORD,
        options: () => ({ title: t('transactionRecord') }),
      },
      UserTimeBasedQrCode: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.USER_TIME_BASED_QR_CODE,
        options: () => ({ title: t('userTimeBasedQrCodeScreen') }),
      },
      WalletV2: {
        stack: {
          WalletHomeWebView: {
            screen: () => WalletHomeWebView,
            options: () => ({ title: t('myWallet'), headerTitleAlign: 'center' }),
          },
        },
      },
    },
  },
};
