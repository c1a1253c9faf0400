import type { Middleware } from 'redux';
import type { StoreState } from '@/Store/state';
import { isNavigationAction, type NavigationAction } from './actions';
import { container, dispatchToReactNavigation } from './container';
import { NavigationActions } from './NavigationRedux';
import { toNavigationState } from './state';

/** Applies navigation actions to React Navigation and copies its state to the store. */
export const navigationMiddleware: Middleware<object, StoreState> = ({ getState }) => {
  // Actions that were dispatched before the navigators were mounted. They are applied after mounting.
  const pending: NavigationAction[] = [];

  return (next) => (action) => {
    if (isNavigationAction(action)) pending.push(action);
    if (container.isReady()) {
      for (const pendingAction of pending.splice(0)) dispatchToReactNavigation(pendingAction);
      const { navigation } = getState();
      const newState = toNavigationState(container.getState(), navigation);
      if (newState !== navigation) next(NavigationActions.navigationChanged(newState));
    }
    // Pass the action on last, so that sagas see the new navigation state.
    return next(action);
  };
};
