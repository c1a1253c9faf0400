import type { RouteName, RouteParams } from './RouteParams';

/** The one shape in which links, workers and screens name a screen. */
export type Route = {
  [Name in RouteName]: { readonly routeName: Name; readonly params: RouteParams[Name] };
}[RouteName];

/** The tabs, in the order of the bar. */
export const BottomTabRoutes = {
  Home: 'Tabbar1',
  Issue: 'Tabbar2',
  Me: 'Tabbar4',
} as const satisfies Record<string, keyof RouteParams>;

export type TabRouteName = (typeof BottomTabRoutes)[keyof typeof BottomTabRoutes];

export const isBottomTabRoute = (routeName: string): routeName is TabRouteName =>
  Object.values<string>(BottomTabRoutes).includes(routeName);
