import type { Action } from '@/Store/action';
import { defineSlice } from '@/Store/slice';
import { INITIAL_ROUTES, type NavigationState, toNavigationState } from './state';

/**
 * The open screens. The navigators own them; `navigationMiddleware` keeps this copy true, so that a
 * `select` right after `put(navigate(…))` sees the new screen.
 */
export const Navigation = defineSlice(
  { key: 'navigation', initial: toNavigationState(INITIAL_ROUTES), resetOn: 'nothing' },
  (on) => ({
    navigationChanged: on(
      (state: NavigationState) => ({ state }),
      (_, { state }) => state,
    ),
    /** The navigators tell that something may have moved: a gesture, a header's button, a new screen. */
    syncNavigation: on(),
    /** Back to the tabs, then the action. */
    goHomeWithAction: on((action?: Action) => ({ action })),
    /** Back one screen, then the action. */
    goBackWithAction: on((action?: Action) => ({ action })),
    /**
     * Closes a screen that is done with, without a tap of the reader. Below others it closes when he comes back to it:
     * what he has opened since stays.
     */
    closeWhenFocused: on((key: string) => ({ key })),
    /** Follows a link: of the app's own scheme, of the publisher's pages or of any other. */
    navigateToDeeplinkScreen: on((url: string) => ({ url })),
  }),
);

export const { Actions: NavigationActions } = Navigation;

declare module '@/Store/state' {
  interface StoreState {
    navigation: NavigationState;
  }
}
