/*
 * Describes the QR code feature to the app: its state slice, and the route with its screen, screen
 * name and header. Loading the module also registers the transaction modal.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import { modals } from '@/Components/Modal/ModalRoot';
import type { Feature } from '@/Navigation/feature';
import { header } from '../headers';
import { TRANSACTION_SUCCESS_MODAL, TransactionSuccessModal } from './TransactionSuccessModal';
import { UserTimeBasedQrCode } from './UserTimeBasedQrCodeRedux';
import { userTimeBasedQrCodeWorkers } from './UserTimeBasedQrCodeSaga';
import { UserTimeBasedQrCodeScreen } from './UserTimeBasedQrCodeScreen';

modals.add(TRANSACTION_SUCCESS_MODAL, TransactionSuccessModal);

export const ownCode: Feature = {
  slices: [UserTimeBasedQrCode],
  workers: userTimeBasedQrCodeWorkers,
  routes: {
    main: {
      UserTimeBasedQrCode: {
        // Passes a function that returns the component, not the component itself.
        screen: () => UserTimeBasedQrCodeScreen,
        screenName: ScreenNames.USER_TIME_BASED_QR_CODE,
        options: header('userTimeBasedQrCodeScreen'),
      },
    },
  },
};
