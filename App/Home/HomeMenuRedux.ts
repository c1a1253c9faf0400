import { optional } from '@/Backend/parsers';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import { type HomeMenuItem, parseStoredMenu } from './HomeMenuItem';

const HomeMenuRecord = defineRecord('HomeMenuRecord', {
  /** The whole menu in the server's order, including channels that the app doesn't show. */
  menuItems: [] as readonly HomeMenuItem[],
  /** The first menu after the installation, never replaced. Channels that appear only in later menus count as new. */
  previousMenuItems: null as readonly HomeMenuItem[] | null,
  fetching: false,
  error: false,
  /** Whether a menu request has completed since the app launch, successfully or not. */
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
    /** Requests the menu again if the last request failed and no menu is stored. */
    refetchMissingHomeMenu: on(),
  }),
);

export const { Actions: HomeMenuActions } = HomeMenu;

declare module '@/Store/state' {
  interface StoreState {
    homeMenu: typeof INITIAL_STATE;
  }
}
