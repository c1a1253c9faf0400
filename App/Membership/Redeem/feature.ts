import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';
import { createHeaderOptions, createResultHeaderOptions } from '../headerOptions';
import { Scanner } from './ScannerRedux';
import { scannerSagas } from './ScannerSagas';

export const redeem: Feature = {
  slices: [Scanner],
  sagas: scannerSagas,
  routes: {
    main: {
      ScannerScreen: {
        screenName: ScreenNames.SCANNER,
        options: createHeaderOptions('scannerScreen'),
      },
      ScanResultScreen: {
        screenName: ScreenNames.SCAN_RESULT,
        // The screen sets the title, because the server sends the title with the result.
        options: createResultHeaderOptions(),
      },
    },
  },
};
