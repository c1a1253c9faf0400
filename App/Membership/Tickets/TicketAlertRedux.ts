/*
 * Stores the content of one alert together with flags for what should follow it. The reducers only
 * record these options; they perform none of the actions themselves.
 */
import { defineSlice } from '@/Store/slice';

const INITIAL_STATE = {
  shouldOpen: false,
  image: null as string | null,
  message: null as string | null,
  buttons: [] as readonly object[],
  navigateBackOnClose: false,
  shouldResetZones: false,
  shouldResetSeats: false,
  shouldRefetchSeats: false,
  shouldGetZones: false,
  navigateBackToEvent: false,
  cancelOrder: false,
  logoutOnClose: false,
  trackConfirmBackFromFreeSeats: null as object | null,
  trackConfirmBackFromAllocatedSeats: null as object | null,
  trackConfirmCancelOrder: false,
};
type State = typeof INITIAL_STATE;

/**
 * Both `open` and `close` merge the options into the current state. An option therefore survives
 * until it is overwritten or `reset` runs: after `open({ cancelOrder: true })` and `close()`,
 * `cancelOrder` is still true.
 */
const createAlertPayload = (options: Partial<State> = {}) => ({ options });

/** An alert shown while the user buys tickets, and what to do when it closes. */
export const TicketAlert = defineSlice(
  { key: 'ticketing.alert', initial: INITIAL_STATE, prefix: 'T_ALERT_', resetOn: 'nothing' },
  (on) => ({
    open: on(createAlertPayload, (state, { options }) => ({
      ...state,
      ...options,
      shouldOpen: true,
    })),
    close: on(createAlertPayload, (state, { options }) => ({
      ...state,
      ...options,
      shouldOpen: false,
    })),
    reset: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Actions: AlertActions } = TicketAlert;

/**
 * Adds the slice's type to the shared ticketing state by declaration merging.
 */
declare module '@/Store/state' {
  interface TicketingState {
    alert: State;
  }
}
