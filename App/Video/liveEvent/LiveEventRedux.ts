import { Map } from 'immutable';
import { defineSlice } from '@/Store/slice';
import type { LiveEvent } from './LiveEvent';

type StoredLiveEvent = {
  liveEvent?: LiveEvent;
  /** Whether to show a loading indicator. False during automatic requests. */
  fetching: boolean;
  /** Why the last request failed. */
  error: string | null;
};

const INITIAL_STATE = Map<string, StoredLiveEvent>();

/** The live event of each open screen, by route key. */
export const LiveEvents = defineSlice(
  { key: 'liveEvent', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    liveEventRequest: on(
      /** Automatic requests show neither a refresh indicator nor an error message. */
      (screen: string, code: string, isAutomatic = false) => ({ screen, code, isAutomatic }),
      (state, { screen, isAutomatic }) =>
        state.set(screen, { ...state.get(screen), fetching: !isAutomatic, error: null }),
    ),
    liveEventSuccess: on(
      (screen: string, liveEvent: LiveEvent) => ({ screen, liveEvent }),
      (state, { screen, liveEvent }) =>
        storeLiveEvent(state, screen, { liveEvent, fetching: false, error: null }),
    ),
    liveEventFailure: on(
      (screen: string, error: string) => ({ screen, error }),
      (state, { screen, error }) => storeLiveEvent(state, screen, { fetching: false, error }),
    ),
    liveEventReset: on(
      (screen: string) => ({ screen }),
      (state, { screen }) => state.delete(screen),
    ),
  }),
);

/** Stores the result of a request. Ignores the result if the user has left the screen. */
const storeLiveEvent = (state: typeof INITIAL_STATE, screen: string, result: StoredLiveEvent) => {
  const stored = state.get(screen);
  return stored ? state.set(screen, { ...stored, ...result }) : state;
};

export const { Actions: LiveEventActions } = LiveEvents;

declare module '@/Store/state' {
  interface StoreState {
    liveEvent: typeof INITIAL_STATE;
  }
}
