import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import type { StoreState } from '@/Store/state';
import { CollectPointActions, PayPointActions } from './TransferRedux';

/** The texts, routes and actions for paying and collecting points. Both use the same screen components. */
export const transfers = {
  collect: {
    scannerRoute: 'CollectPointScannerScreen',
    resultRoute: 'CollectPointScanResultScreen',
    requestSelector: (state: StoreState) => state.collectPoint,
    request: CollectPointActions.collectPointRequest,
    texts: {
      amount: 'collectPointScannerPointAmount',
      scannerTips: 'collectPointScannerTips',
      success: 'collectPointScanResultSuccess',
      successTips: 'collectPointScanResultTipsSuccess',
      failure: 'collectPointScanResultFail',
      failureTips: 'collectPointScanResultTipsFail',
    },
    successIcon: 'icoTransactionIn',
    trackingEvent: {
      category: EVT_CATEGORY.MY_POINT_COLLECT_RESULT_VIEW,
      action: EVT_ACTION.COLLECT,
    },
  },
  pay: {
    scannerRoute: 'PayPointScannerScreen',
    resultRoute: 'PayPointScanResultScreen',
    requestSelector: (state: StoreState) => state.payPoint,
    request: PayPointActions.payPointRequest,
    texts: {
      amount: 'payPointScannerPointAmount',
      scannerTips: 'payPointScannerTips',
      success: 'payPointScanResultSuccess',
      successTips: 'payPointScanResultTipsSuccess',
      failure: 'payPointScanResultFail',
      failureTips: 'payPointScanResultTipsFail',
    },
    successIcon: 'icoTransactionOut',
    trackingEvent: { category: EVT_CATEGORY.MY_POINT_PAY_RESULT_VIEW, action: EVT_ACTION.PAY },
  },
} as const;

export type TransferKind = keyof typeof transfers;
