import { ScreenNames } from '@/Analytics/ScreenNames';
import { modals } from '@/Components/Modal/ModalRoot';
import { t } from '@/I18n/translator';
import type { Feature, ScreenOptions } from '@/Navigation/feature';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';
import { scannedCodeSlot } from '@/Web';
import {
  TRANSACTION_SUCCESS_MODAL,
  TransactionSuccessModal,
} from './OwnCode/TransactionSuccessModal';
import { UserTimeBasedQrCode } from './OwnCode/UserTimeBasedQrCodeRedux';
import { userTimeBasedQrCodeWorkers } from './OwnCode/UserTimeBasedQrCodeSaga';
import { UserTimeBasedQrCodeScreen } from './OwnCode/UserTimeBasedQrCodeScreen';
import { MyMembershipPoint } from './Points/MyMembershipPointRedux';
import { MyMembershipPointScreen } from './Points/MyMembershipPointScreen';
import { pointWorkers } from './Points/PointSagas';
import { TransactionList } from './Points/TransactionListRedux';
import { TransactionListScreen } from './Points/TransactionListScreen';
import { QRCode, QRCodeActions } from './QRCodeRedux';
import { Scanner } from './Redeem/ScannerRedux';
import { scannerWorkers } from './Redeem/ScannerSagas';
import { ScannerScreen } from './Redeem/ScannerScreen';
import { ScanResultScreen } from './Redeem/ScanResultScreen';
import { MemberReferral } from './Referral/MemberReferral';
import { referralWorkers } from './Referral/referralWorkers';
import { QRCodeScanner } from './Scanner/QRCodeScanner';
import { MyTicketOrdersScreen } from './Tickets/MyTicketOrdersScreen';
import { MyTicketsScreen } from './Tickets/MyTicketsScreen';
import { TicketAlert } from './Tickets/TicketAlertRedux';
import { Tickets } from './Tickets/TicketsRedux';
import { ticketsWorkers } from './Tickets/TicketsSagas';
import { CollectPointScreen, PayPointScreen } from './Transfer/AmountScreen';
import { CollectPoint, PayPoint } from './Transfer/TransferRedux';
import {
  CollectPointScanResultScreen,
  PayPointScanResultScreen,
} from './Transfer/TransferResultScreen';
import { transferWorkers } from './Transfer/TransferSagas';
import { CollectPointScannerScreen, PayPointScannerScreen } from './Transfer/TransferScannerScreen';
import { AccountIdToken } from './Wallet/AccountIdTokenRedux';
import { CouponV2 } from './Wallet/CouponV2';
import { WalletHomeWebView } from './Wallet/WalletHomeWebView';

scannedCodeSlot.fill({
  read: ({ walletV2 }) => walletV2.qrCode.qrCodeValue,
  reset: QRCodeActions.resetQrCodeValue,
});

modals.add(TRANSACTION_SUCCESS_MODAL, TransactionSuccessModal);

/** The panel of a result is its only way out. */
const noWayBack: ScreenOptions = {
  ...ApplicationStyles.header.normal,
  headerBackVisible: false,
  headerLeft: () => null,
  gestureEnabled: false,
  contentStyle: { backgroundColor: Colors.white },
};

export const membership: Feature = {
  slices: [
    AccountIdToken,
    CollectPoint,
    MyMembershipPoint,
    PayPoint,
    QRCode,
    Scanner,
    TicketAlert,
    Tickets,
    TransactionList,
    UserTimeBasedQrCode,
  ],
  workers: [
    ...pointWorkers,
    ...referralWorkers,
    ...scannerWorkers,
    ...ticketsWorkers,
    ...transferWorkers,
    ...userTimeBasedQrCodeWorkers,
  ],
  routes: {
    main: {
      CollectPointScanResultScreen: {
        screen: () => CollectPointScanResultScreen,
        screenName: ScreenNames.COLLECT_POINT_SCAN_RESULT,
        options: () => ({ ...noWayBack, title: t('collectPointScanResultScreen') }),
      },
      CollectPointScannerScreen: {
        screen: () => CollectPointScannerScreen,
        screenName: ScreenNames.COLLECT_POINT_SCANNER,
        options: () => ({
          ...ApplicationStyles.header.normal,
          title: t('collectPointScannerScreen'),
        }),
      },
      CollectPointScreen: {
        screen: () => CollectPointScreen,
        screenName: ScreenNames.COLLECT_POINT,
        options: () => ({ ...ApplicationStyles.header.normal, title: t('collectPointScreen') }),
      },
      CouponV2: {
        screen: () => CouponV2,
        options: ({ headerTitle, hideHeader }) => ({
          title: headerTitle,
          headerShown: hideHeader !== true,
        }),
      },
      MemberReferral: {
        screen: () => MemberReferral,
        screenName: ScreenNames.MEMBER_REFERRAL,
        options: () => ({
          ...ApplicationStyles.header.normal,
          title: t('memberReferralScreen'),
        }),
      },
      MyMembershipPoint: {
        screen: () => MyMembershipPointScreen,
        screenName: ScreenNames.MY_MEMBERSHIP_POINT,
        options: () => ({ ...ApplicationStyles.header.normal, title: t('myMembershipPoint') }),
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
        screen: () => PayPointScanResultScreen,
        screenName: ScreenNames.PAY_POINT_SCAN_RESULT,
        options: () => ({ ...noWayBack, title: t('payPointScanResultScreen') }),
      },
      PayPointScannerScreen: {
        screen: () => PayPointScannerScreen,
        screenName: ScreenNames.PAY_POINT_SCANNER,
        options: () => ({ ...ApplicationStyles.header.normal, title: t('payPointScannerScreen') }),
      },
      PayPointScreen: {
        screen: () => PayPointScreen,
        screenName: ScreenNames.PAY_POINT,
        options: () => ({ ...ApplicationStyles.header.normal, title: t('payPointScreen') }),
      },
      // Not only the wallet's page asks for it.
      QRCodeScanner: {
        screen: () => QRCodeScanner,
        options: () => ({ ...ApplicationStyles.header.normal, title: t('myWallet') }),
      },
      ScanResultScreen: {
        screen: () => ScanResultScreen,
        screenName: ScreenNames.SCAN_RESULT,
        options: noWayBack,
      },
      ScannerScreen: {
        screen: () => ScannerScreen,
        screenName: ScreenNames.SCANNER,
        options: () => ({ ...ApplicationStyles.header.normal, title: t('scannerScreen') }),
      },
      TransactionListScreen: {
        screen: () => TransactionListScreen,
        screenName: ScreenNames.TRANSACTION_RECORD,
        options: () => ({ ...ApplicationStyles.header.normal, title: t('transactionRecord') }),
      },
      UserTimeBasedQrCode: {
        screen: () => UserTimeBasedQrCodeScreen,
        screenName: ScreenNames.USER_TIME_BASED_QR_CODE,
        options: () => ({
          ...ApplicationStyles.header.normal,
          title: t('userTimeBasedQrCodeScreen'),
        }),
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
