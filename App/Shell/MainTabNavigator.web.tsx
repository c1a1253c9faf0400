/*
 * Builds a small tab navigator from React Navigation's router and hooks. The router decides which
 * tab is focused, and `TabNavigator` adds a list of the tabs visited so far. A screen therefore
 * mounts at its first visit and then stays mounted behind the focused one.
 */
import { createNavigatorFactory, TabRouter, useNavigationBuilder } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { renderErrorBoundary } from '@/Components/ErrorBoundary';
import { createRouteScreenGetter } from './lazyScreens';
import { MainTabBar } from './MainTabBar';
import type * as phone from './MainTabNavigator';
import { tabs } from './tabs';

/** Replaces React Navigation's tab navigator, which would make the browser's initial bundle much larger. */
const Tabs = createNavigatorFactory(TabNavigator)();

export const MainTabNavigator = () => (
  <Tabs.Navigator screenLayout={renderErrorBoundary}>
    {tabs.map(({ name, screen = createRouteScreenGetter(name) }) => (
      <Tabs.Screen key={name} name={name} getComponent={screen} />
    ))}
  </Tabs.Navigator>
);

function TabNavigator(props: { children: ReactNode }) {
  const { state, descriptors, render } = useNavigationBuilder(TabRouter, props);
  const focusedKey = state.routes[state.index]?.key ?? '';
  const [visitedKeys, setVisitedKeys] = useState<readonly string[]>([focusedKey]);
  // Setting state during rendering makes React render again at once, and the check ends the loop.
  // If b gets focus after a, the list grows from [a] to [a, b]; going back to a leaves it
  // unchanged.
  if (!visitedKeys.includes(focusedKey)) setVisitedKeys([...visitedKeys, focusedKey]);
  return render(
    <View style={styles.tabs}>
      {visitedKeys.map((key) => (
        <View key={key} style={[StyleSheet.absoluteFill, key !== focusedKey && styles.hidden]}>
          {descriptors[key]?.render()}
        </View>
      ))}
      <MainTabBar focusedIndex={state.index} />
    </View>,
  );
}

/**
 * A hidden tab keeps its size and layout behind the focused one, but takes no touches.
 */
const styles = StyleSheet.create({
  tabs: { flex: 1 },
  hidden: { zIndex: -1, pointerEvents: 'none' },
});

({ MainTabNavigator }) satisfies typeof phone;
