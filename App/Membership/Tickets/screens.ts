import type { Screens } from '@/Navigation/feature';
import { membersOnly } from '../MembershipPrompt';
import { MyTicketOrdersScreen } from './MyTicketOrdersScreen';
import { MyTicketsScreen } from './MyTicketsScreen';

export const ticketsScreens: Screens = {
  MyTicketOrdersScreen: membersOnly(() => MyTicketOrdersScreen, 'loginMessage'),
  MyTicketsScreen: () => MyTicketsScreen,
};
