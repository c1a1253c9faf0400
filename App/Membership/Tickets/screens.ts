import type { Screens } from '@/Navigation/feature';
import { forMembers } from '../MemberOffer';
import { MyTicketOrdersScreen } from './MyTicketOrdersScreen';
import { MyTicketsScreen } from './MyTicketsScreen';

export const ticketsScreens: Screens = {
  MyTicketOrdersScreen: forMembers(() => MyTicketOrdersScreen, 'loginMessage'),
  MyTicketsScreen: () => MyTicketsScreen,
};
