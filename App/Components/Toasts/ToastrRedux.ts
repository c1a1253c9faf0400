import { List } from 'immutable';
import { randomUUID } from '@/Platform/uuid';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** In this order: gone, sliding in, fully shown, sliding out. */
export type DisplayState = 'HIDE' | 'IN' | 'SHOW' | 'OUT';
type ToastrType = 'ERROR' | 'SUCCESS';

type ToastMessage = {
  id: string;
  toastrType: ToastrType;
  title: string;
  /** Seconds for which it stays fully shown. */
  duration: number;
};

type CurrentMessage = { displayState: DisplayState; message?: ToastMessage };

const ToastrStateRecord = defineRecord('ToastrStateRecord', {
  currentMessage: { displayState: 'HIDE' } as CurrentMessage,
  /** Those that wait, the oldest first. */
  messages: List<ToastMessage>(),
  networkToastState: 'HIDE' as DisplayState,
  quitAppToastState: 'HIDE' as DisplayState,
});

const INITIAL_STATE = ToastrStateRecord();

const course: readonly DisplayState[] = ['IN', 'SHOW', 'OUT', 'HIDE'];

/**
 * Every mounted host reports its slides, and every report of "SHOW" starts a timer: only news about
 * the message on screen counts, and a message never goes back.
 */
const isNews = (now: CurrentMessage, { message, displayState }: CurrentMessage) =>
  message?.id === now.message?.id &&
  course.indexOf(displayState) > course.indexOf(now.displayState);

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
        if (!isNews(state.currentMessage, currentMessage)) return state;
        const next = state.messages.first();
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
