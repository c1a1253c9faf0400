import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { errorBoundaryLayout } from '@/Components/ErrorBoundary';
import { screenOf } from './laterScreens';
import { MainTabBar } from './MainTabBar';
import { tabs } from './tabs';

const Tabs = createBottomTabNavigator();

/** A tab's screen is made when the reader first goes there, and then stays. */
export function MainTabNavigator() {
  return (
    <Tabs.Navigator
      screenOptions={{ headerShown: false }}
      screenLayout={errorBoundaryLayout}
      tabBar={({ state }) => <MainTabBar focused={state.index} />}
    >
      {tabs.map(({ name, screen = screenOf(name) }) => (
        <Tabs.Screen key={name} name={name} getComponent={screen} />
      ))}
    </Tabs.Navigator>
  );
}
