import { Map } from 'immutable';
import { defineSlice } from './slice';

const INITIAL_STATE = Map({
  /** The stored slices are back, or restoring has ended without them. */
  persistHydrated: false,
  /** A push opened the app for another screen than Home: the first list waits with its load. */
  isOpenAppFromPush: false,
});

export const Startup = defineSlice(
  { key: 'startup', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    startup: on(undefined, (state) => state.set('persistHydrated', true)),
    setIsOpenAppFromPush: on(
      (isOpenAppFromPush: boolean) => ({ isOpenAppFromPush }),
      (state, { isOpenAppFromPush }) => state.set('isOpenAppFromPush', isOpenAppFromPush),
    ),
  }),
);

export const { Actions: StartupActions } = Startup;

declare module '@/Store/state' {
  interface StoreState {
    startup: typeof INITIAL_STATE;
  }
}
