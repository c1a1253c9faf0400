/*
 * Keeps the display states of the toasts and a queue of messages. A new message starts at once if
 * none is on display, and otherwise waits. Mounted views and sagas report progress through
 * `updateCurrentMessage`, and the report that a toast is hidden starts the next one in the queue.
 */
import { List } from 'immutable';
import { randomUUID } from '@/Platform/uuid';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** The states of a toast: hidden, sliding in, shown, sliding out. */
export type DisplayState = 'HIDE' | 'IN' | 'SHOW' | 'OUT';
type ToastrType = 'ERROR' | 'SUCCESS';

type ToastMessage = {
  /**
   * Tells apart toasts with the same title, so that a late report can't affect a later toast.
   */
  id: string;
  toastrType: ToastrType;
  title: string;
  /** How long the toast stays in place between sliding in and sliding out, in seconds. */
  duration: number;
};

type CurrentMessage = { displayState: DisplayState; message?: ToastMessage };

const ToastrStateRecord = defineRecord('ToastrStateRecord', {
  currentMessage: { displayState: 'HIDE' } as CurrentMessage,
  /** Queued toasts, oldest first. */
  messages: List<ToastMessage>(),
  networkToastState: 'HIDE' as DisplayState,
  quitAppToastState: 'HIDE' as DisplayState,
});

const INITIAL_STATE = ToastrStateRecord();

/**
 * One pass of a toast, in order. `HIDE` comes last because it ends the pass, so a toast can't
 * return to an earlier state.
 */
const displayStateOrder: readonly DisplayState[] = ['IN', 'SHOW', 'OUT', 'HIDE'];

/** Returns whether a toast has reached a new state. Each mounted `ToastContainer` reports every state. */
const hasDisplayStateAdvanced = (
  previous: CurrentMessage,
  { message, displayState }: CurrentMessage,
) =>
  message?.id === previous.message?.id &&
  displayStateOrder.indexOf(displayState) > displayStateOrder.indexOf(previous.displayState);

export const Toastr = defineSlice(
  { key: 'toastr', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on, sets) => ({
    addToast: on(
      (title: string, toastrType: ToastrType, duration = 2) => ({
        message: { id: randomUUID(), toastrType, title, duration },
      }),
      (state, { message }) =>
        state.currentMessage.displayState === 'HIDE'
          ? state.set('currentMessage', { displayState: 'IN', message })
          : state.set('messages', state.messages.push(message)),
    ),
    updateCurrentMessage: on(
      (currentMessage: CurrentMessage) => ({ currentMessage }),
      (state, { currentMessage }) => {
        // If two containers report `SHOW` for the same toast, the first moves it from index 0 to
        // 1. The second finds 1 already reached and changes nothing.
        if (!hasDisplayStateAdvanced(state.currentMessage, currentMessage)) return state;
        const next = state.messages.first();
        // With B and C waiting, the end of A makes B current with `IN` and leaves C in the queue.
        // This skips the check above, since B has another id.
        return currentMessage.displayState === 'HIDE' && next
          ? state.merge({
              currentMessage: { displayState: 'IN', message: next },
              messages: state.messages.shift(),
            })
          : state.set('currentMessage', currentMessage);
      },
    ),
    updateNetworkToastState: sets('networkToastState'),
    updateQuitAppToastState: sets('quitAppToastState'),
  }),
);

export const { Actions: ToastrActions } = Toastr;

declare module '@/Store/state' {
  interface StoreState {
    toastr: typeof INITIAL_STATE;
  }
}
