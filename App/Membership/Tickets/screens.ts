import type { Screens } from '@/Navigation/feature';
import { MyTicketOrdersScreen } from './MyTicketOrdersScreen';
import { MyTicketsScreen } from './MyTicketsScreen';

export const ticketsScreens: Screens = {
  MyTicketOrdersScreen: () => MyTicketOrdersScreen,
  MyTicketsScreen: () => MyTicketsScreen,
};
