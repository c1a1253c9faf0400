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

/** The QR code scanner that web pages open. */
export const scanner: Feature = {
  // `PointScan` and its sagas belong to the scanners in `Redeem` and `Transfer`.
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
