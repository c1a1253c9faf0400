import { ScreenNames } from '@/Analytics/ScreenNames';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { modals } from '@/Components/Modal/ModalRoot';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { scannedCodeSlot } from '@/Web';
import {
  TRANSACTION_SUCCESS_MODAL,
  TransactionSuccessModal,
} from './OwnCode/TransactionSuccessModal';
import { UserTimeBasedQrCode } from './OwnCode/UserTimeBasedQrCodeRedux';
import { userTimeBasedQrCodeWorkers } from './OwnCode/UserTimeBasedQrCodeSaga';
import { UserTimeBasedQrCodeScreen } from './OwnCode/UserTimeBasedQrCodeScreen';
import { QRCode, QRCodeActions } from './QRCodeRedux';
import { ScannerScreen } from './Redeem/ScannerScreen';
import { QRCodeScanner } from './Scanner/QRCodeScanner';

scannedCodeSlot.fill({
  read: ({ walletV2 }) => walletV2.qrCode.qrCodeValue,
  reset: QRCodeActions.resetQrCodeValue,
});

modals.add(TRANSACTION_SUCCESS_MODAL, TransactionSuccessModal);

export const membership: Feature = {
  slices: [QRCode, UserTimeBasedQrCode],
  workers: [...userTimeBasedQrCodeWorkers],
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
        options: () => ({
          ...ApplicationStyles.header.normal,
          title: t('memberReferralScreen'),
        }),
      },
      MyMembershipPoint: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.MY_MEMBERSHIP_POINT,
        options: () => ({ title: t('myMembershipPoint') }),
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
        screen: () => EmptyScreen,
        screenName: ScreenNames.TRANSACTION_RECORD,
        options: () => ({ title: t('transactionRecord') }),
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
            screen: () => EmptyScreen,
            options: () => ({ title: t('myWallet') }),
          },
        },
      },
    },
  },
};
