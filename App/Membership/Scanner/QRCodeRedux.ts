import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const QRCodeRecord = defineRecord('QRCodeStateRecord', {
  /** The text of the QR code that the user has scanned for a web page. Reset to null when the page has received it. */
  qrCodeValue: null as string | null,
});

const INITIAL_STATE = QRCodeRecord();

export const QRCode = defineSlice(
  {
    key: 'walletV2.qrCode',
    initial: INITIAL_STATE,
    prefix: 'WALLET_PAYMENT_',
    resetOn: 'nothing',
  },
  (on, sets) => ({
    setQrCodeValue: sets('qrCodeValue'),
    resetQrCodeValue: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Actions: QRCodeActions } = QRCode;

declare module '@/Store/state' {
  interface StoreState {
    walletV2: WalletState;
  }
  interface WalletState {
    qrCode: typeof INITIAL_STATE;
  }
}
