import { BottomTabRoutes } from '@/Navigation/route';
import { features } from './features';

/** The tabs that features declare, in the order of `BottomTabRoutes`. */
export const tabs = Object.values(BottomTabRoutes).flatMap((name) =>
  features.flatMap(({ routes }) => {
    const tab = routes?.tabs?.[name];
    return tab ? [{ name, ...tab }] : [];
  }),
);
