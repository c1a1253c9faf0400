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

/** Selects the open sign-in sheet. Call this before a request, because the user may close the sheet meanwhile. */
export function getSignInSheetRoute({ navigation }: StoreState): AfterSignIn | undefined {
  const sheet = navigation.routes.find(({ routeName }) => routeName === 'Auth');
  // The cast is safe: `RouteParams['Auth']` declares the params of this route.
  return sheet && { key: sheet.key, ...(sheet.params as RouteParams['Auth']) };
}

/** While the sheet closes, Android can't focus fields below it, and iOS can't open another sheet. In milliseconds. */
const SHEET_CLOSE_DURATION = os === 'ios' ? 600 : 300;

/** Closes the sign-in sheet, then runs `successAction`. */
export function* continueAfterSignIn({ key, successAction }: AfterSignIn): SagaGenerator {
  // Do this before `successAction`: `back` would also close a screen that `successAction` has opened.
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
  // All fields of `Params` are optional, and no screen has a param with the same name but another type.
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
      // The sheet's `successAction` is newer if the user has opened another link that requires a sign-in.
      successAction: sheet?.successAction ?? params.successAction ?? params.loginCallback,
    } satisfies AfterSignIn,
  };
}

export type RequestingScreen = ReturnType<typeof getFocusedScreen>;

/** Whether the user is still on the screen that sent a request, or in its sign-in sheet. Otherwise don't navigate. */
export const isStillFocused =
  ({ key, afterSignIn }: RequestingScreen) =>
  (state: StoreState) => {
    // The user can open several screens in the sign-in sheet, so only check that it is still the same sheet.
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
