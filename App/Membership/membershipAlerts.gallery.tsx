import type { ReactNode } from 'react';
import { ModalActions } from '@/Components/Modal/ModalRedux';
import { DispatchButton } from '@/Components/overlays.gallery';
import { PopUpAlertActions, type PopUpAlertProps } from '@/Components/PopUpAlert/PopUpAlertRedux';
import { Images } from '@/Themes/Images';
// Registers the receipt modal.
import './MemberQrCode/screens';
import { TRANSACTION_SUCCESS_MODAL } from './MemberQrCode/TransactionSuccessModal';
import {
  getReferralAlertPropsByLoginState,
  getReferralAlertPropsByResponseCode,
  getReferralAlertPropsByType,
} from './Referral/PopUpAlertProps';

const alerts: Record<string, () => PopUpAlertProps> = {
  'Referral done': () => getReferralAlertPropsByResponseCode(200, 500, null),
  'Referral too late': () => getReferralAlertPropsByResponseCode(8001, undefined, null),
  'Referred before': () => getReferralAlertPropsByResponseCode(8002, undefined, null),
  'Referral failed': () => getReferralAlertPropsByResponseCode(undefined, undefined, null),
  'Invitation without a phone': () =>
    getReferralAlertPropsByType('BindPhoneNumber', null, () => {}),
  'Referral for a member without a phone': () =>
    getReferralAlertPropsByLoginState(true, 'VX5001', null),
  'Referral for a guest': () => getReferralAlertPropsByLoginState(false, 'VX5001', null),
};

const openTransactionReceiptModal = () =>
  ModalActions.openModalRequest(TRANSACTION_SUCCESS_MODAL, {
    icon: Images.referral.gift,
    createdAt: '2026-12-24 10:30',
    merchantName: '渡船街老字号海味杂货铺',
    transactionId: 'T20261224001',
    amount: 1500,
  });

/** Alerts and a receipt that no screen opens yet. */
export const membershipAlerts: Record<string, ReactNode> = {
  referrals: Object.entries(alerts).map(([label, props]) => (
    <DispatchButton
      key={label}
      label={label}
      actions={() => [PopUpAlertActions.openPopUpAlert(props())]}
    />
  )),
  receipt: (
    <DispatchButton
      label="Receipt of a transaction"
      actions={() => [openTransactionReceiptModal()]}
    />
  ),
};
