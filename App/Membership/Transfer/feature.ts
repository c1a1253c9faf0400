import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';
import { header, resultHeader } from '../headers';
import { CollectPointScreen, PayPointScreen } from './AmountScreen';
import { CollectPoint, PayPoint } from './TransferRedux';
import { CollectPointScanResultScreen, PayPointScanResultScreen } from './TransferResultScreen';
import { transferWorkers } from './TransferSagas';
import { CollectPointScannerScreen, PayPointScannerScreen } from './TransferScannerScreen';

export const transfer: Feature = {
  slices: [CollectPoint, PayPoint],
  workers: transferWorkers,
  routes: {
    main: {
      CollectPointScreen: {
        screen: () => CollectPointScreen,
        screenName: ScreenNames.COLLECT_POINT,
        options: header('collectPointScreen'),
      },
      CollectPointScannerScreen: {
        screen: () => CollectPointScannerScreen,
        screenName: ScreenNames.COLLECT_POINT_SCANNER,
        options: header('collectPointScannerScreen'),
      },
      CollectPointScanResultScreen: {
        screen: () => CollectPointScanResultScreen,
        screenName: ScreenNames.COLLECT_POINT_SCAN_RESULT,
        options: resultHeader('collectPointScanResultScreen'),
      },
      PayPointScreen: {
        screen: () => PayPointScreen,
        screenName: ScreenNames.PAY_POINT,
        options: header('payPointScreen'),
      },
      PayPointScannerScreen: {
        screen: () => PayPointScannerScreen,
        screenName: ScreenNames.PAY_POINT_SCANNER,
        options: header('payPointScannerScreen'),
      },
      PayPointScanResultScreen: {
        screen: () => PayPointScanResultScreen,
        screenName: ScreenNames.PAY_POINT_SCAN_RESULT,
        options: resultHeader('payPointScanResultScreen'),
      },
    },
  },
};
