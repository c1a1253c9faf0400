import { back } from '@/Navigation/actions';
import { isScreenOpen } from '@/Navigation/NavigationHelpers';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import type { RouteParams } from '@/Navigation/RouteParams';
import { os } from '@/Platform/os';
import { runAfterRender } from '@/Platform/runAfterRender';
import { call, delay, put, type SagaGenerator, select, take } from '@/Store/effects';
import type { StoreState } from '@/Store/state';

type Params = NonNullable<
  RouteParams['BindPhoneNumber'] & Pick<RouteParams['Login'], 'loginCallback'>
>;

/** What a sign-in ends with: the screen that closes, and what the reader wanted. */
type SignInEnd = { key?: string; successAction?: Params['successAction'] };

/** The sheet on which the reader signs in, while it is open. Read it before anything that takes time. */
export function openSignInSheet({ navigation }: StoreState): SignInEnd | undefined {
  const sheet = navigation.routes.find(({ routeName }) => routeName === 'Auth');
  // `Auth` was opened with what the table of params says.
  return sheet && { key: sheet.key, ...(sheet.params as RouteParams['Auth']) };
}

/**
 * In milliseconds. No phone tells when the sheet has gone. Before, Android gives no field below it the focus, and an
 * iPhone neither shows another sheet nor tells of it.
 */
const SLIDING_AWAY = os === 'ios' ? 600 : 300;

/**
 * How every sign-in ends: the sheet closes with all that lies on it, then the reader goes on with what he
 * wanted. The other way round, closing would take away the screen just opened.
 */
export function* endSignIn({ key, successAction }: SignInEnd): SagaGenerator {
  yield* put(back(key));
  if (!successAction) return;
  // The sheet begins to close when that is drawn, which takes cheap phones their time.
  yield* call(() => new Promise<void>(runAfterRender));
  yield* delay(SLIDING_AWAY);
  if (typeof successAction === 'function') yield* call(successAction);
  else yield* put(successAction);
}

/** The screen that asks the member service, read before it does so. Binding a login needs no sheet. */
export function askingScreen(state: StoreState) {
  const { currentRouteKey, currentRouteName, currentRouteParams } = state.navigation;
  // Whatever screen it is, nobody else gives it a param of these names.
  const params: Params = currentRouteParams ?? {};
  const sheet = openSignInSheet(state);
  const { backScreenKey } = params;
  const isThere = backScreenKey !== undefined && isScreenOpen(state.navigation, backScreenKey);
  return {
    key: currentRouteKey ?? undefined,
    routeName: currentRouteName,
    params,
    end: {
      key: sheet?.key ?? (isThere ? backScreenKey : undefined),
      // What he wanted last: a link may have come while he was signing in.
      successAction: sheet?.successAction ?? params.successAction ?? params.loginCallback,
    } satisfies SignInEnd,
  };
}

export type AskingScreen = ReturnType<typeof askingScreen>;

/** The answer can take a while. A reader who has gone elsewhere meanwhile stays there. */
export const isStillOn =
  ({ key, end }: AskingScreen) =>
  (state: StoreState) => {
    // Whatever he looks at on the sheet, he is signing in.
    const sheet = openSignInSheet(state);
    return sheet ? sheet.key === end.key : state.navigation.currentRouteKey === (key ?? null);
  };

/** For a screen that would wait for its end for ever: gives the reader time to come back. False: it has closed. */
export function* untilBackOn(screen: AskingScreen): SagaGenerator<boolean> {
  while (!(yield* select(isStillOn(screen)))) {
    const { navigation } = yield* select((state) => state);
    if (!screen.key || !isScreenOpen(navigation, screen.key)) return false;
    yield* take(NavigationActions.navigationChanged);
  }
  return true;
}
