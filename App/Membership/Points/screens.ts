/*
 * Provides the component for each route of the points feature. Only the transaction list is
 * wrapped in `createMembersOnlyScreen`; the points screen is registered directly.
 */
import type { Screens } from '@/Navigation/feature';
import { createMembersOnlyScreen } from '../MembershipPrompt';
import { MyMembershipPointScreen } from './MyMembershipPointScreen';
import { TransactionListScreen } from './TransactionListScreen';

export const pointsScreens: Screens = {
  MyMembershipPoint: () => MyMembershipPointScreen,
  TransactionListScreen: createMembersOnlyScreen(() => TransactionListScreen),
};
