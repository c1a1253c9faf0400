import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { scannedCodeSlot } from '@/Web';
import { QRCode, QRCodeActions } from './QRCodeRedux';
import { QRCodeScanner } from './QRCodeScanner';

scannedCodeSlot.fill({
  read: ({ walletV2 }) => walletV2.qrCode.qrCodeValue,
  reset: QRCodeActions.resetQrCodeValue,
});

/** The scanner that web pages open, those of the wallet and others. */
export const scanner: Feature = {
  slices: [QRCode],
  routes: {
    main: {
      QRCodeScanner: {
        screen: () => QRCodeScanner,
        // That of the wallet's page, which it mostly lies over.
        options: () => ({ title: t('myWallet'), headerTitleAlign: 'center' }),
      },
    },
  },
};
