/*
 * Adds the transaction modal when the module loads, and maps the QR code route to its screen.
 * Users who aren't members get a prompt instead.
 */
import { modals } from '@/Components/Modal/ModalRoot';
import type { Screens } from '@/Navigation/feature';
import { createMembersOnlyScreen } from '../MembershipPrompt';
import { TRANSACTION_SUCCESS_MODAL, TransactionSuccessModal } from './TransactionSuccessModal';
import { UserTimeBasedQrCodeScreen } from './UserTimeBasedQrCodeScreen';

modals.add(TRANSACTION_SUCCESS_MODAL, TransactionSuccessModal);

export const memberQrCodeScreens: Screens = {
  UserTimeBasedQrCode: createMembersOnlyScreen(() => UserTimeBasedQrCodeScreen),
};
