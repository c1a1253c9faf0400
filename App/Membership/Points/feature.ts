import { ScreenNames } from '@/Analytics/ScreenNames';
import type { Feature } from '@/Navigation/feature';
import { header } from '../headers';
import { MyMembershipPoint } from './MyMembershipPointRedux';
import { MyMembershipPointScreen } from './MyMembershipPointScreen';
import { pointWorkers } from './PointSagas';
import { TransactionList } from './TransactionListRedux';
import { TransactionListScreen } from './TransactionListScreen';

export const points: Feature = {
  slices: [MyMembershipPoint, TransactionList],
  workers: pointWorkers,
  routes: {
    main: {
      MyMembershipPoint: {
        screen: () => MyMembershipPointScreen,
        screenName: ScreenNames.MY_MEMBERSHIP_POINT,
        options: header('myMembershipPoint'),
      },
      TransactionListScreen: {
        screen: () => TransactionListScreen,
        screenName: ScreenNames.TRANSACTION_RECORD,
        options: header('transactionRecord'),
      },
    },
  },
};
