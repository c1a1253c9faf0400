/*
 * Runs navigation requests that take more than one step: return to the tabs or go back before a
 * follow-up action, or close a covered screen once it gets focus. The sagas move by putting
 * navigation actions, and the waiting one follows the store's copy of the navigation state.
 */
import type { Action, ActionOf } from '@/Store/action';
import { delay, put, type SagaGenerator, select, take } from '@/Store/effects';
import { takeLatest, takeLatestBy } from '@/Store/sagas';
import { back, navigate } from './actions';
import { isScreenOpen } from './NavigationHelpers';
import { NavigationActions } from './NavigationRedux';

type ActionAfterNavigation = { action?: Action };

export function* goHomeWithAction({ action }: ActionAfterNavigation): SagaGenerator {
  yield* put(navigate('Main'));
  if (!action) return;
  // `navigate('Main')` closes all screens above the tabs. Wait until their closing animation has finished.
  yield* delay(200);
  yield* put(action);
}

function* goBackWithAction({ action }: ActionAfterNavigation): SagaGenerator {
  yield* put(back());
  if (action) yield* put(action);
}

function* closeScreenWhenFocused({
  key,
}: ActionOf<typeof NavigationActions.closeWhenFocused>): SagaGenerator {
  const navigation = () => select((state) => state.navigation);
  while ((yield* navigation()).currentRouteKey !== key) {
    // Without this check, a screen closed in another way would leave the saga waiting for a key
    // that no longer exists.
    if (!isScreenOpen(yield* navigation(), key)) return;
    yield* take(NavigationActions.navigationChanged);
  }
  // `back(key)` also closes the screens above, but a focused screen has none.
  yield* put(back(key));
}

export const navigationSagas = [
  takeLatest(NavigationActions.goHomeWithAction, goHomeWithAction),
  takeLatest(NavigationActions.goBackWithAction, goBackWithAction),
  takeLatestBy(NavigationActions.closeWhenFocused, ({ key }) => key, closeScreenWhenFocused),
];
