import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { renderErrorBoundary } from '@/Components/ErrorBoundary';
import { createRouteScreenGetter } from './lazyScreens';
import { MainTabBar } from './MainTabBar';
import { tabs } from './tabs';

const Tabs = createBottomTabNavigator();

/** Renders the tabs. The screen of a tab mounts when the user first opens the tab, and stays mounted. */
export function MainTabNavigator() {
  return (
    <Tabs.Navigator
      screenOptions={{ headerShown: false }}
      screenLayout={renderErrorBoundary}
      tabBar={({ state }) => <MainTabBar focusedIndex={state.index} />}
    >
      {tabs.map(({ name, screen = createRouteScreenGetter(name) }) => (
        <Tabs.Screen key={name} name={name} getComponent={screen} />
      ))}
    </Tabs.Navigator>
  );
}
