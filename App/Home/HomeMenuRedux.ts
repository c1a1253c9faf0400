import { optional } from '@/Backend/parsers';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import { type HomeMenuItem, parseStoredMenu } from './HomeMenuItem';

const HomeMenuRecord = defineRecord('HomeMenuRecord', {
  /** The whole menu in the backend's order, with channels that the app does not show. */
  menuItems: [] as readonly HomeMenuItem[],
  /** The first menu that this device got: what it lacks is new. */
  previousMenuItems: null as readonly HomeMenuItem[] | null,
  fetching: false,
  error: false,
  /** A request of this run was answered, well or badly. */
  isHomeMenuFetched: false,
});

const INITIAL_STATE = HomeMenuRecord();

export const HomeMenu = defineSlice(
  {
    key: 'homeMenu',
    initial: INITIAL_STATE,
    stored: {
      transient: ['fetching', 'error', 'isHomeMenuFetched'],
      read: (state) =>
        state
          .update('menuItems', parseStoredMenu)
          .update('previousMenuItems', optional(parseStoredMenu, null)),
    },
    resetOn: 'nothing',
  },
  (on, sets) => ({
    homeMenuRequest: on(undefined, (state) => state.set('fetching', true)),
    homeMenuSuccess: on(
      (menuItems: readonly HomeMenuItem[]) => ({ menuItems }),
      (state, { menuItems }) =>
        state.merge({ menuItems, fetching: false, error: false, isHomeMenuFetched: true }),
    ),
    homeMenuFailure: on(undefined, (state) =>
      state.merge({ fetching: false, error: true, isHomeMenuFetched: true }),
    ),
    updatePreviousMenuItems: sets('previousMenuItems'),
    /** Asks for the menu again when there is none. */
    ensureHomeMenu: on(),
  }),
);

export const { Actions: HomeMenuActions } = HomeMenu;

declare module '@/Store/state' {
  interface StoreState {
    homeMenu: typeof INITIAL_STATE;
  }
}
