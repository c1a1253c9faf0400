import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { PluggedSlice } from '@/Store/slice';
import type { StoreState } from '@/Store/state';
import type { Worker } from '@/Store/worker';
import { Navigation } from './NavigationRedux';
import { navigationWorkers } from './NavigationSagas';
import type { RouteName, RouteParams } from './RouteParams';
import type { TabRouteName } from './route';

/**
 * What a feature plugs into the app. Each room that has a part in the running app declares it in its
 * `feature.ts`; the Shell puts them together.
 */
export type Feature = {
  slices?: readonly PluggedSlice[];
  workers?: readonly Worker[];
  routes?: {
    /** Slide over everything, from below, and have no header. */
    root?: Routes;
    /** Full pages over the tabs. */
    main?: Routes;
    tabs?: { [Name in TabRouteName]?: TabRoute<Name> };
  };
};

export type Routes = { [Name in RouteName]?: ScreenRoute<Name> | StackRoute };

type ScreenRoute<Name extends RouteName = RouteName> = {
  /** Import the screen as usual; its module runs when it is first shown. */
  screen: () => ComponentType;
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
export const navigation: Feature = { slices: [Navigation], workers: navigationWorkers };
