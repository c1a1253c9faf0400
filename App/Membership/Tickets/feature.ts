/*
 * Bundles the ticket slices, the sagas that work on them and two routes into one feature object
 * for the app to install, with the swipe-back gesture turned off on both screens.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { createHeaderOptions } from '../headerOptions';
import { TicketAlert } from './TicketAlertRedux';
import { Tickets } from './TicketsRedux';
import { ticketsSagas } from './TicketsSagas';

export const tickets: Feature = {
  slices: [TicketAlert, Tickets],
  sagas: ticketsSagas,
  routes: {
    main: {
      MyTicketOrdersScreen: {
        screenName: ScreenNames.MY_TICKET,
        options: createHeaderOptions('myTicket', { gestureEnabled: false }),
      },
      MyTicketsScreen: {
        options: () => ({ title: t('myTicket'), gestureEnabled: false }),
      },
    },
  },
};
