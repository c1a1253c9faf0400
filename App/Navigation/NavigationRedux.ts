import type { Action } from '@/Store/action';
import { defineSlice } from '@/Store/slice';
import { INITIAL_ROUTES, type NavigationState, toNavigationState } from './state';

/** A copy of React Navigation's state. It is updated synchronously, so sagas can read it after `put(navigate(…))`. */
export const Navigation = defineSlice(
  { key: 'navigation', initial: toNavigationState(INITIAL_ROUTES), resetOn: 'nothing' },
  (on) => ({
    navigationChanged: on(
      (state: NavigationState) => ({ state }),
      (_, { state }) => state,
    ),
    /** Copies React Navigation's state to the store after a change without an action, such as a swipe back. */
    syncNavigation: on(),
    /** Returns to the tabs, then dispatches the action. */
    goHomeWithAction: on((action?: Action) => ({ action })),
    /** Goes back one screen, then dispatches the action. */
    goBackWithAction: on((action?: Action) => ({ action })),
    /** Closes a screen, but not the screens that cover it. A covered screen closes when the user returns to it. */
    closeWhenFocused: on((key: string) => ({ key })),
    /** Opens any link: an app link, a page of the publisher or another URL. */
    navigateToDeeplinkScreen: on((url: string) => ({ url })),
  }),
);

export const { Actions: NavigationActions } = Navigation;

declare module '@/Store/state' {
  interface StoreState {
    navigation: NavigationState;
  }
}
