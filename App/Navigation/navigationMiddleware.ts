import type { Middleware } from 'redux';
import type { StoreState } from '@/Store/state';
import { isNavigationAction, type NavigationAction } from './actions';
import { applyNavigationAction, container } from './container';
import { NavigationActions } from './NavigationRedux';
import { toNavigationState } from './state';

/**
 * Performs navigation actions on the navigators and keeps the store's copy of their state true, also of
 * what gestures and header buttons do. Nobody behind it sees an action before the state it led to.
 */
export const navigationMiddleware: Middleware<object, StoreState> = ({ getState }) => {
  // What is asked before the navigators are there is done once they are.
  const waiting: NavigationAction[] = [];

  return (next) => (action) => {
    if (isNavigationAction(action)) waiting.push(action);
    if (container.isReady()) {
      for (const one of waiting.splice(0)) applyNavigationAction(one);
      const { navigation } = getState();
      const moved = toNavigationState(container.getState(), navigation);
      if (moved !== navigation) next(NavigationActions.navigationChanged(moved));
    }
    return next(action);
  };
};
