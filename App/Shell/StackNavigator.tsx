/*
 * Turns a map of routes into a stack navigator. A route with a `stack` becomes a nested
 * `StackNavigator`, whose header replaces the outer one, followed by the overlays for that sheet.
 * Any other route becomes a screen whose options are worked out from its parameters and its
 * position in the stack. The layout around each screen adds an error boundary and, for light
 * headers, dark status bar icons.
 */
import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { StatusBar } from 'react-native';
import { renderErrorBoundary } from '@/Components/ErrorBoundary';
import { HeaderLeftButton } from '@/Components/Header/HeaderLeftButton';
import { t, useTranslate } from '@/I18n/translator';
import { goBack } from '@/Navigation/container';
import type { Routes, ScreenOptions } from '@/Navigation/feature';
import { createStackRouterOverride } from '@/Navigation/stackRouterOverride';
import { os } from '@/Platform/os';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Images } from '@/Themes/Images';
import { useTheme } from '@/Themes/ThemeContext';
import { createStack } from './createStack';
import { createRouteScreenGetter } from './lazyScreens';
import { needsBackButton } from './needsBackButton';
import { OverlaysInSheet } from './OverlaysInSheet';

const Stack = createStack();

/**
 * The label is translated inside the render function, so it follows a change of language.
 */
const backButtonOptions: ScreenOptions = {
  headerLeft: ({ tintColor }) => (
    <HeaderLeftButton
      label={t('screenReader.back')}
      iconSource={Images.icoBack}
      tintColor={tintColor}
      onPress={goBack}
    />
  ),
};

/** Renders the routes as a stack. The first route is the initial screen. */
export function StackNavigator({ routes, options }: { routes: Routes; options?: ScreenOptions }) {
  // The initializer runs at the first render only. The navigator keeps one router for its
  // lifetime, so a later change of `routes` doesn't reach it.
  const [router] = useState(() => createStackRouterOverride(routes));
  const { theme } = useTheme();
  // Re-render when the language changes, because the titles are translated.
  useTranslate();
  // In `screenOptions`, later entries win: `options` overrides the theme's bar style, which
  // overrides the title alignment.
  return (
    <Stack.Navigator
      screenOptions={{
        headerTitleAlign: os === 'ios' ? 'center' : 'left',
        ...theme.style.navigationBarStyle,
        ...options,
      }}
      screenLayout={renderScreenLayout}
      UNSTABLE_router={router}
    >
      {Object.entries(routes).map(([name, route]) =>
        'stack' in route ? (
          <Stack.Screen key={name} name={name} options={{ headerShown: false, ...route.options }}>
            {() => (
              <>
                <StackNavigator routes={route.stack} />
                <OverlaysInSheet sheetName={name} />
              </>
            )}
          </Stack.Screen>
        ) : (
          <Stack.Screen
            key={name}
            name={name}
            getComponent={route.screen ?? createRouteScreenGetter(name)}
            options={({ navigation, route: { key, params } }) => {
              const screenOptions = getScreenOptions(route, params);
              // With the routes [a, b], this is true for a and false for b. In a navigator whose
              // own `options` set a presentation, b counts as having no system back button either.
              const isFirstInStack = navigation.getState().routes[0]?.key === key;
              const hasNoSystemBackButton = isFirstInStack || options?.presentation !== undefined;
              // The screen's options come last, so a route with its own `headerLeft` replaces the
              // default button.
              return needsBackButton(hasNoSystemBackButton)
                ? { ...backButtonOptions, ...screenOptions }
                : screenOptions;
            }}
          />
        ),
      )}
    </Stack.Navigator>
  );
}

type LayoutProps = { options: ScreenOptions; children: ReactNode };

/**
 * Compares by reference: a header style counts as light only if it is this very object, not a copy
 * with equal values.
 */
const renderScreenLayout = ({ options: { headerStyle }, children }: LayoutProps) => (
  <>
    {headerStyle === ApplicationStyles.header.normal.headerStyle && <DarkStatusBarIcons />}
    {renderErrorBoundary({ children })}
  </>
);

/** Android: shows dark status bar icons while a screen with a light header is focused. */
const DarkStatusBarIcons = () => useIsFocused() && <StatusBar barStyle="dark-content" />;

/**
 * `never` as the parameter type accepts functions that take any kind of params.
 */
type Options = ScreenOptions | ((params: never) => ScreenOptions);

/**
 * `params` is undefined if the screen was opened without any, so the default gives option
 * functions an object to read from.
 */
function getScreenOptions(route: { options?: Options }, params: object = {}): ScreenOptions {
  const { options = {} } = route;
  // The cast is safe: `navigate` only accepts params that match the route.
  const resolved = typeof options === 'function' ? options(params as never) : options;
  // Set an empty title if there is none, otherwise React Navigation shows the route's name.
  return { ...resolved, title: resolved.title ?? '' };
}
