import type { Routes } from '@/Navigation/feature';
import { features } from './features';
import { MainTabNavigator } from './MainTabNavigator';

const declared = (level: 'root' | 'main'): Routes =>
  Object.assign({}, ...features.map(({ routes }) => routes?.[level]));

/** All screens of the app: the tabs, the pages over them, and what slides over everything. */
export const routes: Routes = {
  MainApp: {
    stack: {
      Main: { screen: () => MainTabNavigator, options: { headerShown: false } },
      ...declared('main'),
    },
  },
  ...declared('root'),
};
