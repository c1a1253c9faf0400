import { Map } from 'immutable';
import { defineSlice } from './slice';

const INITIAL_STATE = Map({
  /** True once the stored slices have been restored, or restoring them has failed. */
  persistHydrated: false,
  /** True if a push notification has opened another screen than Home. Home then loads its first list later. */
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
