/*
 * Keeps the website's services, their banners and the loading state in a store slice under the key
 * `serviceMenu`. A request action sets `fetching`, and success or failure ends it, while the last
 * two actions each write a single field. The module declaration at the end makes the slice known
 * to the `StoreState` type.
 */
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** A service on the publisher's website. Links refer to a service by its title. */
type ServiceMenuItem = { title: string; url: string };

const ServiceMenuRecord = defineRecord('ServiceMenuRecord', {
  menuItems: [] as readonly ServiceMenuItem[],
  availableItems: [] as readonly ServiceMenuItem[],
  featBanners: [] as readonly unknown[],
  showRedDotForService: false,
  fetching: false,
  error: false,
});

const INITIAL_STATE = ServiceMenuRecord();

/**
 * A failure changes only the flags, so the items of the last success remain. `error` stays true
 * during a new request, until a success resets it.
 */
export const ServiceMenu = defineSlice(
  {
    key: 'serviceMenu',
    initial: INITIAL_STATE,
    stored: { transient: ['fetching'] },
    resetOn: 'nothing',
  },
  (on, sets) => ({
    serviceMenuRequest: on(undefined, (state) => state.set('fetching', true)),
    serviceMenuSuccess: on(
      (menuItems: readonly ServiceMenuItem[], featBanners: readonly unknown[]) => ({
        menuItems,
        featBanners,
      }),
      (state, { menuItems, featBanners }) =>
        state.merge({ menuItems, featBanners, fetching: false, error: false }),
    ),
    serviceMenuFailure: on(undefined, (state) => state.merge({ fetching: false, error: true })),
    availableServiceMenuItems: sets('availableItems'),
    shouldShowRedDotForService: sets('showRedDotForService'),
  }),
);

export const { Actions: ServiceMenuActions } = ServiceMenu;

declare module '@/Store/state' {
  interface StoreState {
    serviceMenu: typeof INITIAL_STATE;
  }
}
