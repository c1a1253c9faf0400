import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { scannedCodeSlot } from '@/Web';
import { PointScan } from './PointScanRedux';
import { pointScanSagas } from './pointScanSagas';
import { QRCode, QRCodeActions } from './QRCodeRedux';

scannedCodeSlot.fill({
  read: ({ walletV2 }) => walletV2.qrCode.qrCodeValue,
  reset: QRCodeActions.resetQrCodeValue,
});

/** The scanner that web pages open, those of the wallet and others; and what all scans for points have in common. */
export const scanner: Feature = {
  slices: [QRCode, PointScan],
  sagas: pointScanSagas,
  routes: {
    main: {
      QRCodeScanner: {
        // That of the wallet's page, which it mostly lies over.
        options: () => ({ title: t('myWallet'), headerTitleAlign: 'center' }),
      },
    },
  },
};
