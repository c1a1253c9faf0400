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

/**
 * The QR code scanner that web pages open. `pointScanSagas` is for the other scanners: it sends the request after each
 * scan that transfers or earns points.
 */
export const scanner: Feature = {
  slices: [QRCode, PointScan],
  sagas: pointScanSagas,
  routes: {
    main: {
      QRCodeScanner: {
        // The scanner has the title of the wallet, because the wallet opens it most often.
        options: () => ({ title: t('myWallet'), headerTitleAlign: 'center' }),
      },
    },
  },
};
