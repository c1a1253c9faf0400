/*
 * Registers the points feature with the app: its two store slices, its sagas and the options of
 * its two routes. The route names are the same keys under which `pointsScreens` provides the
 * components, so both must change together.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';
import { createHeaderOptions } from '../headerOptions';
import { MyMembershipPoint } from './MyMembershipPointRedux';
import { pointSagas } from './PointSagas';
import { TransactionList } from './TransactionListRedux';

export const points: Feature = {
  slices: [MyMembershipPoint, TransactionList],
  sagas: pointSagas,
  routes: {
    main: {
      MyMembershipPoint: {
        screenName: ScreenNames.MY_MEMBERSHIP_POINT,
        options: createHeaderOptions('myMembershipPoint'),
      },
      TransactionListScreen: {
        screenName: ScreenNames.TRANSACTION_RECORD,
        options: createHeaderOptions('transactionRecord'),
      },
    },
  },
};
