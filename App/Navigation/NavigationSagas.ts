import type { Action } from '@/Store/action';
import { delay, put, type Steps } from '@/Store/effects';
import { latest } from '@/Store/worker';
import { back, navigate } from './actions';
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

export const navigationWorkers = [
  latest(NavigationActions.goHomeWithAction, goHomeWithAction),
  latest(NavigationActions.goBackWithAction, goBackWithAction),
];
