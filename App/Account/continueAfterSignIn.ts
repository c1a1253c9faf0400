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

/** `key`: the screen to close. `successAction`: what the user wanted to do before the sign-in. */
type AfterSignIn = { key?: string; successAction?: Params['successAction'] };

/**
 * Selects the open sign-in sheet and what the user wanted to do before the sign-in. Call this before a request: when
 * the response arrives, the user may have closed the sheet.
 */
export function getSignInSheetRoute({ navigation }: StoreState): AfterSignIn | undefined {
  const sheet = navigation.routes.find(({ routeName }) => routeName === 'Auth');
  // The cast is safe: `RouteParams['Auth']` declares the params of this route.
  return sheet && { key: sheet.key, ...(sheet.params as RouteParams['Auth']) };
}

/**
 * Duration of the sheet's closing animation, in milliseconds. During the animation, Android can't focus text fields
 * below the sheet, and iOS can't open another sheet.
 */
const SHEET_CLOSE_DURATION = os === 'ios' ? 600 : 300;

/**
 * Closes the sign-in sheet, then runs `successAction`. In the reverse order, closing the sheet would also close a
 * screen that `successAction` has opened.
 */
export function* continueAfterSignIn({ key, successAction }: AfterSignIn): SagaGenerator {
  yield* put(back(key));
  if (!successAction) return;
  // Wait for the next render, because it starts the closing animation. On slow phones the render can take long.
  yield* call(() => new Promise<void>(runAfterRender));
  yield* delay(SHEET_CLOSE_DURATION);
  if (typeof successAction === 'function') yield* call(successAction);
  else yield* put(successAction);
}

/** Selects the screen that sends a member request. Call this before the request, as the user may leave the screen. */
export function getFocusedScreen(state: StoreState) {
  const { currentRouteKey, currentRouteName, currentRouteParams } = state.navigation;
  // The params of every screen fit the type `Params`: all fields of `Params` are optional, and no screen has a param
  // with the same name but another type.
  const params: Params = currentRouteParams ?? {};
  const sheet = getSignInSheetRoute(state);
  const { backScreenKey } = params;
  const isBackScreenOpen =
    backScreenKey !== undefined && isScreenOpen(state.navigation, backScreenKey);
  return {
    key: currentRouteKey ?? undefined,
    routeName: currentRouteName,
    params,
    afterSignIn: {
      key: sheet?.key ?? (isBackScreenOpen ? backScreenKey : undefined),
      // Prefer the `successAction` of the sign-in sheet to the one of the focused screen in the sheet. If the user
      // opens another link that requires a sign-in, the app only updates the params of the sheet.
      successAction: sheet?.successAction ?? params.successAction ?? params.loginCallback,
    } satisfies AfterSignIn,
  };
}

export type RequestingScreen = ReturnType<typeof getFocusedScreen>;

/**
 * Selects whether the screen that sent a member request is still focused, or its sign-in sheet is still open. After the
 * response, the app should only navigate if this is true.
 */
export const isStillFocused =
  ({ key, afterSignIn }: RequestingScreen) =>
  (state: StoreState) => {
    // If the sign-in sheet is open, only check that it is still the same sheet. The focused screen may have changed,
    // because the user can open several screens in the sheet.
    const sheet = getSignInSheetRoute(state);
    return sheet
      ? sheet.key === afterSignIn.key
      : state.navigation.currentRouteKey === (key ?? null);
  };

/** Waits until the user returns to the screen. Returns false if the screen has been closed. */
export function* waitUntilFocused(screen: RequestingScreen): SagaGenerator<boolean> {
  while (!(yield* select(isStillFocused(screen)))) {
    const { navigation } = yield* select((state) => state);
    if (!screen.key || !isScreenOpen(navigation, screen.key)) return false;
    yield* take(NavigationActions.navigationChanged);
  }
  return true;
}
