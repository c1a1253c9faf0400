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
 * What a feature plugs into the app. Each room that has a part in the running app declares it in its
 * `feature.ts`; the Shell puts them together.
 */
export type Feature = {
  slices?: readonly Slice[];
  sagas?: readonly Saga[];
  routes?: {
    /** Slide over everything, from below, and have no header. */
    root?: Routes;
    /** Full pages over the tabs. */
    main?: Routes;
    tabs?: { [Name in TabRouteName]?: TabRoute<Name> };
  };
};

export type Routes = { [Name in RouteName]?: ScreenRoute<Name> | StackRoute };

/**
 * What draws the routes: a table in each room's `screens.ts`. Import the screens as usual; a module runs
 * when its screen is first shown, and browsers load them all after the start.
 */
export type Screens = { [Name in RouteName]?: () => ComponentType };

type ScreenRoute<Name extends RouteName = RouteName> = {
  /** Only of what every start shows; all others stand in `screens.ts`. */
  screen?: () => ComponentType;
  /** Under which its screen views are reported; none are reported without it. */
  screenName?: ScreenName<Partial<NonNullable<RouteParams[Name]>>>;
  options?: ScreenOptions | ((params: Partial<NonNullable<RouteParams[Name]>>) => ScreenOptions);
};

/** A route with screens of its own inside. The first one opens with it and gets its params. */
type StackRoute = { stack: Routes; options?: ScreenOptions };

type TabRoute<Name extends TabRouteName = TabRouteName> = ScreenRoute<Name> & {
  button: {
    /** Its picture and its test identifier. */
    name: 'home' | 'issue' | 'profile';
    label: (state: StoreState) => string;
    /** The action under which a press is reported. */
    pressAction: string;
  };
};

export type ScreenName<Params = never> =
  string | ((routeKey: string, params: Params) => string | null);
export type ScreenOptions = NativeStackNavigationOptions;

/** What this room plugs in itself. */
export const navigation: Feature = { slices: [Navigation], sagas: navigationSagas };
