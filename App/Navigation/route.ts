import type { RouteParams } from './RouteParams';

/** The one shape in which links, workers and screens name a screen. */
export type Route = {
  readonly routeName: string;
  readonly params?: Readonly<Record<string, unknown>>;
};

/** Stands for a link that was handled and leads to no screen; recognised by identity. */
export const DO_NOTHING_ROUTE: Route = { routeName: 'Do Nothing' };

/** The tabs, in the order of the bar. */
export const BottomTabRoutes = {
  Home: 'Tabbar1',
  Issue: 'Tabbar2',
  Me: 'Tabbar4',
} as const satisfies Record<string, keyof RouteParams>;

export type TabRouteName = (typeof BottomTabRoutes)[keyof typeof BottomTabRoutes];

export const isBottomTabRoute = (routeName: string): routeName is TabRouteName =>
  Object.values<string>(BottomTabRoutes).includes(routeName);
