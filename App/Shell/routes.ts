import type { Routes, ScreenName } from '@/Navigation/feature';
import { features } from './features';
import { MainTabNavigator } from './MainTabNavigator';
import { tabs } from './tabs';

const mergeFeatureRoutes = (level: 'root' | 'main'): Routes =>
  Object.assign({}, ...features.map(({ routes }) => routes?.[level]));

const { Auth, ...root } = mergeFeatureRoutes('root');
const { WebView, ...main } = mergeFeatureRoutes('main');

/** All screens of the app: the tabs, the screens above them, and the modals above everything. */
export const routes: Routes = {
  MainApp: {
    stack: {
      Main: { screen: () => MainTabNavigator, options: { headerShown: false } },
      ...main,
      WebView,
    },
  },
  ...root,
  // Add a `WebView` screen to the sign-in modal, so that the terms open inside the modal.
  Auth: Auth && 'stack' in Auth ? { ...Auth, stack: { ...Auth.stack, WebView } } : Auth,
};

/** The analytics name of each route's screen. */
export const screenNames = new Map([
  ...getScreenNames(routes),
  ...tabs.map(({ name, screenName }): ScreenNameEntry => [name, screenName]),
]);

type ScreenNameEntry = [routeName: string, screenName: ScreenName | undefined];

function getScreenNames(table: Routes): ScreenNameEntry[] {
  return Object.entries(table).flatMap(([name, route]) =>
    'stack' in route ? getScreenNames(route.stack) : [[name, route.screenName]],
  );
}
