import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';
import { header, resultHeader } from '../headers';
import { Scanner } from './ScannerRedux';
import { scannerWorkers } from './ScannerSagas';
import { ScannerScreen } from './ScannerScreen';
import { ScanResultScreen } from './ScanResultScreen';

export const redeem: Feature = {
  slices: [Scanner],
  workers: scannerWorkers,
  routes: {
    main: {
      ScannerScreen: {
        screen: () => ScannerScreen,
        screenName: ScreenNames.SCANNER,
        options: header('scannerScreen'),
      },
      ScanResultScreen: {
        screen: () => ScanResultScreen,
        screenName: ScreenNames.SCAN_RESULT,
        // The service names the result.
        options: resultHeader(),
      },
    },
  },
};
