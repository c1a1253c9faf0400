import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';
import { createHeaderOptions, createResultHeaderOptions } from '../headerOptions';
import { CollectPoint, PayPoint } from './TransferRedux';
import { transferSagas } from './TransferSagas';

export const transfer: Feature = {
  slices: [CollectPoint, PayPoint],
  sagas: transferSagas,
  routes: {
    main: {
      CollectPointScreen: {
        screenName: ScreenNames.COLLECT_POINT,
        options: createHeaderOptions('collectPointScreen'),
      },
      CollectPointScannerScreen: {
        screenName: ScreenNames.COLLECT_POINT_SCANNER,
        options: createHeaderOptions('collectPointScannerScreen'),
      },
      CollectPointScanResultScreen: {
        screenName: ScreenNames.COLLECT_POINT_SCAN_RESULT,
        options: createResultHeaderOptions('collectPointScanResultScreen'),
      },
      PayPointScreen: {
        screenName: ScreenNames.PAY_POINT,
        options: createHeaderOptions('payPointScreen'),
      },
      PayPointScannerScreen: {
        screenName: ScreenNames.PAY_POINT_SCANNER,
        options: createHeaderOptions('payPointScannerScreen'),
      },
      PayPointScanResultScreen: {
        screenName: ScreenNames.PAY_POINT_SCAN_RESULT,
        options: createResultHeaderOptions('payPointScanResultScreen'),
      },
    },
  },
};
