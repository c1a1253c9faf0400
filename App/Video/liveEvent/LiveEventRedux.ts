import { Map } from 'immutable';
import { defineSlice } from '@/Store/slice';
import type { LiveEvent } from './LiveEvent';

type StoredLiveEvent = {
  liveEvent?: LiveEvent;
  /** The reader waits for it. */
  fetching: boolean;
  /** Why the last request failed. */
  error: string | null;
};

const INITIAL_STATE = Map<string, StoredLiveEvent>();

/** The event of each open screen, by the key of its route. */
export const LiveEvents = defineSlice(
  { key: 'liveEvent', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    liveEventRequest: on(
      /** `isAutomatic` when nobody but the app asks: the reader sees no sign of it, and hears of no failure. */
      (screen: string, code: string, isAutomatic = false) => ({ screen, code, isAutomatic }),
      (state, { screen, isAutomatic }) =>
        state.set(screen, { ...state.get(screen), fetching: !isAutomatic, error: null }),
    ),
    liveEventSuccess: on(
      (screen: string, liveEvent: LiveEvent) => ({ screen, liveEvent }),
      (state, { screen, liveEvent }) =>
        finishRequest(state, screen, { liveEvent, fetching: false, error: null }),
    ),
    liveEventFailure: on(
      (screen: string, error: string) => ({ screen, error }),
      (state, { screen, error }) => finishRequest(state, screen, { fetching: false, error }),
    ),
    liveEventReset: on(
      (screen: string) => ({ screen }),
      (state, { screen }) => state.delete(screen),
    ),
  }),
);

/** The reader may have left the screen before its answer comes. */
const finishRequest = (state: typeof INITIAL_STATE, screen: string, result: StoredLiveEvent) => {
  const before = state.get(screen);
  return before ? state.set(screen, { ...before, ...result }) : state;
};

export const { Actions: LiveEventActions } = LiveEvents;

declare module '@/Store/state' {
  interface StoreState {
    liveEvent: typeof INITIAL_STATE;
  }
}
