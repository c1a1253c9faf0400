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
    /** Cover the whole app, slide in from below and have no header. */
    root?: Routes;
    /** Full-screen pages above the tabs. */
    main?: Routes;
    tabs?: { [Name in TabRouteName]?: TabRoute<Name> };
  };
};

export type Routes = { [Name in RouteName]?: ScreenRoute<Name> | StackRoute };

/**
 * The components of the routes: a table in each module's `screens.ts`. Screen files are evaluated when the screen
 * first opens. Browsers load them after startup.
 */
export type Screens = { [Name in RouteName]?: () => ComponentType };

type ScreenRoute<Name extends RouteName = RouteName> = {
  /** Only for screens that are visible at startup. All others belong in `screens.ts`. */
  screen?: () => ComponentType;
  /** Analytics name of the screen. Without it, screen views aren't tracked. */
  screenName?: ScreenName<Partial<NonNullable<RouteParams[Name]>>>;
  options?: ScreenOptions | ((params: Partial<NonNullable<RouteParams[Name]>>) => ScreenOptions);
};

/** A route with a nested stack. Its first screen opens with it and receives its params. */
type StackRoute = { stack: Routes; options?: ScreenOptions };

type TabRoute<Name extends TabRouteName = TabRouteName> = ScreenRoute<Name> & {
  button: {
    /** Icon name and test ID. */
    name: 'home' | 'issue' | 'profile';
    label: (state: StoreState) => string;
    /** Analytics action for a press. */
    pressAction: string;
  };
};

export type ScreenName<Params = never> =
  string | ((routeKey: string, params: Params) => string | null);
export type ScreenOptions = NativeStackNavigationOptions;

export const navigation: Feature = { slices: [Navigation], sagas: navigationSagas };
