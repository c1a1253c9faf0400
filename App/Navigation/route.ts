import type { RouteName, RouteParams } from './RouteParams';

/** A route name with the params of its screen. */
export type Route = {
  [Name in RouteName]: { readonly routeName: Name; readonly params: RouteParams[Name] };
}[RouteName];

/** The route names of the tabs, in the order of the tab bar. */
export const BottomTabRoutes = {
  Home: 'Tabbar1',
  Issue: 'Tabbar2',
  Me: 'Tabbar4',
} as const satisfies Record<string, keyof RouteParams>;

export type TabRouteName = (typeof BottomTabRoutes)[keyof typeof BottomTabRoutes];

export const isBottomTabRoute = (routeName: string): routeName is TabRouteName =>
  Object.values<string>(BottomTabRoutes).includes(routeName);
