import { ScreenNames } from '@/Analytics/ScreenNames';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { scannedCodeSlot } from '@/Web';
import { MyMembershipPoint } from './Points/MyMembershipPointRedux';
import { MyMembershipPointScreen } from './Points/MyMembershipPointScreen';
import { pointWorkers } from './Points/PointSagas';
import { TransactionList } from './Points/TransactionListRedux';
import { TransactionListScreen } from './Points/TransactionListScreen';
import { QRCode, QRCodeActions } from './QRCodeRedux';
import { ScannerScreen } from './Redeem/ScannerScreen';
import { QRCodeScanner } from './Scanner/QRCodeScanner';

scannedCodeSlot.fill({
  read: ({ walletV2 }) => walletV2.qrCode.qrCodeValue,
  reset: QRCodeActions.resetQrCodeValue,
});

export const membership: Feature = {
  slices: [MyMembershipPoint, QRCode, TransactionList],
  workers: pointWorkers,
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
        screenName: ScreenNames.MEMBER_REFERRAL,
        options: () => ({ title: t('memberReferralScreen') }),
      },
      MyMembershipPoint: {
        screen: () => MyMembershipPointScreen,
        screenName: ScreenNames.MY_MEMBERSHIP_POINT,
        options: () => ({ ...ApplicationStyles.header.normal, title: t('myMembershipPoint') }),
      },
      MyTicketOrdersScreen: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.MY_TICKET,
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
        screen: () => TransactionListScreen,
        screenName: ScreenNames.TRANSACTION_RECORD,
        options: () => ({ ...ApplicationStyles.header.normal, title: t('transactionRecord') }),
      },
      UserTimeBasedQrCode: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.USER_TIME_BASED_QR_CODE,
        options: () => ({ title: t('userTimeBasedQrCodeScreen') }),
      },
      WalletV2: {
        stack: {
          WalletHomeWebView: {
            screen: () => EmptyScreen,
            options: () => ({ title: t('myWallet') }),
          },
        },
      },
    },
  },
};
