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

/** The scanner for web pages, and the requests of all scans for points. */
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
