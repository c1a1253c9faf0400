import type { Screens } from '@/Navigation/feature';
import { forMembers } from '../MemberOffer';
import { MyTicketOrdersScreen } from './MyTicketOrdersScreen';
import { MyTicketsScreen } from './MyTicketsScreen';

const TicketOrders = forMembers(MyTicketOrdersScreen, 'loginMessage');

export const ticketsScreens: Screens = {
  MyTicketOrdersScreen: () => TicketOrders,
  MyTicketsScreen: () => MyTicketsScreen,
};
