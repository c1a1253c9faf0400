import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';
import { header, resultHeader } from '../headers';
import { CollectPoint, PayPoint } from './TransferRedux';
import { transferSagas } from './TransferSagas';

export const transfer: Feature = {
  slices: [CollectPoint, PayPoint],
  sagas: transferSagas,
  routes: {
    main: {
      CollectPointScreen: {
        screenName: ScreenNames.COLLECT_POINT,
        options: header('collectPointScreen'),
      },
      CollectPointScannerScreen: {
        screenName: ScreenNames.COLLECT_POINT_SCANNER,
        options: header('collectPointScannerScreen'),
      },
      CollectPointScanResultScreen: {
        screenName: ScreenNames.COLLECT_POINT_SCAN_RESULT,
        options: resultHeader('collectPointScanResultScreen'),
      },
      PayPointScreen: {
        screenName: ScreenNames.PAY_POINT,
        options: header('payPointScreen'),
      },
      PayPointScannerScreen: {
        screenName: ScreenNames.PAY_POINT_SCANNER,
        options: header('payPointScannerScreen'),
      },
      PayPointScanResultScreen: {
        screenName: ScreenNames.PAY_POINT_SCAN_RESULT,
        options: resultHeader('payPointScanResultScreen'),
      },
    },
  },
};
