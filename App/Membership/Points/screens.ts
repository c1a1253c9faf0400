import type { Screens } from '@/Navigation/feature';
import { forMembers } from '../MemberOffer';
import { MyMembershipPointScreen } from './MyMembershipPointScreen';
import { TransactionListScreen } from './TransactionListScreen';

export const pointsScreens: Screens = {
  MyMembershipPoint: () => MyMembershipPointScreen,
  TransactionListScreen: forMembers(() => TransactionListScreen),
};
