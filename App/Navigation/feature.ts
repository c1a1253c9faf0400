import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { Saga } from '@/Store/sagas';
import type { Slice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';
import { Navigation } from './NavigationRedux';
import { navigationSagas } from './NavigationSagas';
import type { RouteName, RouteParams } from './RouteParams';
import type { TabRouteName } from './route';

/**
 * What a module adds to the app. Each module declares it in its `feature.ts`, and `App/Shell/` combines them.
 */
export type Feature = {
  slices?: readonly Slice[];
  sagas?: readonly Saga[];
  routes?: {
    /** Screens that cover the whole app, slide in from the bottom and have no header. */
    root?: Routes;
    /** Screens that cover the tabs. */
    main?: Routes;
    tabs?: { [Name in TabRouteName]?: TabRoute<Name> };
  };
};

export type Routes = { [Name in RouteName]?: ScreenRoute<Name> | StackRoute };

/** The screen components in a module's `screens.ts`. The app loads a screen's file when the screen first opens. */
export type Screens = { [Name in RouteName]?: () => ComponentType };

type ScreenRoute<Name extends RouteName = RouteName> = {
  /** Only for screens that are visible at startup. All others belong in `screens.ts`. */
  screen?: () => ComponentType;
  /** Analytics name of the screen. Without it, screen views aren't tracked. */
  screenName?: ScreenName<Partial<NonNullable<RouteParams[Name]>>>;
  options?: ScreenOptions | ((params: Partial<NonNullable<RouteParams[Name]>>) => ScreenOptions);
};

/** A route with a nested stack. Opening the route opens the first screen of the stack, which receives the params. */
type StackRoute = { stack: Routes; options?: ScreenOptions };

type TabRoute<Name extends TabRouteName = TabRouteName> = ScreenRoute<Name> & {
  button: {
    /** Used as icon name and as test ID. */
    name: 'home' | 'issue' | 'profile';
    label: (state: StoreState) => string;
    /** The analytics action to track when the user taps the tab. */
    pressAction: string;
  };
};

export type ScreenName<Params = never> =
  string | ((routeKey: string, params: Params) => string | null);
export type ScreenOptions = NativeStackNavigationOptions;

export const navigation: Feature = { slices: [Navigation], sagas: navigationSagas };
