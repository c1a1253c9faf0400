import { ScreenNames } from '@/Analytics/ScreenNames';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { header } from '../headers';
import { MyTicketOrdersScreen } from './MyTicketOrdersScreen';
import { MyTicketsScreen } from './MyTicketsScreen';
import { TicketAlert } from './TicketAlertRedux';
import { Tickets } from './TicketsRedux';
import { ticketsWorkers } from './TicketsSagas';

export const tickets: Feature = {
  slices: [TicketAlert, Tickets],
  workers: ticketsWorkers,
  routes: {
    main: {
      MyTicketOrdersScreen: {
        screen: () => MyTicketOrdersScreen,
        screenName: ScreenNames.MY_TICKET,
        options: header('myTicket', { gestureEnabled: false }),
      },
      MyTicketsScreen: {
        screen: () => MyTicketsScreen,
        options: () => ({ title: t('myTicket'), gestureEnabled: false }),
      },
    },
  },
};
