import type { Action, ActionOf } from '@/Store/action';
import { delay, put, type Steps, select, take } from '@/Store/effects';
import { latest, latestBy } from '@/Store/worker';
import { back, navigate } from './actions';
import { isScreenOpen } from './NavigationHelpers';
import { NavigationActions } from './NavigationRedux';

type Next = { action?: Action };

export function* goHomeWithAction({ action }: Next): Steps {
  yield* put(navigate('Main'));
  if (!action) return;
  // The next screen comes when the others have slid away.
  yield* delay(200);
  yield* put(action);
}

function* goBackWithAction({ action }: Next): Steps {
  yield* put(back());
  if (action) yield* put(action);
}

function* closeWhenSeen({ key }: ActionOf<typeof NavigationActions.closeWhenSeen>): Steps {
  const navigation = () => select((state) => state.navigation);
  while ((yield* navigation()).currentRouteKey !== key) {
    if (!isScreenOpen(yield* navigation(), key)) return;
    yield* take(NavigationActions.navigationChanged);
  }
  yield* put(back(key));
}

export const navigationWorkers = [
  latest(NavigationActions.goHomeWithAction, goHomeWithAction),
  latest(NavigationActions.goBackWithAction, goBackWithAction),
  latestBy(NavigationActions.closeWhenSeen, ({ key }) => key, closeWhenSeen),
];
