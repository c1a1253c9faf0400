/*
 * Maps the ticket routes to functions that return their components; the orders screen is
 * additionally wrapped in a members-only screen with a login message.
 */
import type { Screens } from '@/Navigation/feature';
import { createMembersOnlyScreen } from '../MembershipPrompt';
import { MyTicketOrdersScreen } from './MyTicketOrdersScreen';
import { MyTicketsScreen } from './MyTicketsScreen';

export const ticketsScreens: Screens = {
  MyTicketOrdersScreen: createMembersOnlyScreen(() => MyTicketOrdersScreen, 'loginMessage'),
  MyTicketsScreen: () => MyTicketsScreen,
};
