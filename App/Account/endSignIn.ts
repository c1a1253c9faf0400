import { back } from '@/Navigation/actions';
import type { RouteParams } from '@/Navigation/RouteParams';
import { call, put, type Steps } from '@/Store/effects';
import type { StoreState } from '@/Store/state';

export type SignInSheet = {
  key: string;
  successAction?: NonNullable<RouteParams['Auth']>['successAction'];
};

/** The sheet on which the reader signs in, while it is open. Read it before anything that takes time. */
export function openSignInSheet({ navigation }: StoreState): SignInSheet | undefined {
  const sheet = navigation.routes.find(({ routeName }) => routeName === 'Auth');
  // `Auth` was opened with what the table of params says.
  return sheet && { key: sheet.key, ...(sheet.params as RouteParams['Auth']) };
}

/**
 * How every sign-in ends: the sheet closes with all that lies on it, then the reader goes on with what he
 * wanted. The other way round, closing would take away the screen just opened.
 */
export function* endSignIn({ key, successAction }: SignInSheet): Steps {
  yield* put(back(key));
  if (typeof successAction === 'function') yield* call(successAction);
  else if (successAction) yield* put(successAction);
}
