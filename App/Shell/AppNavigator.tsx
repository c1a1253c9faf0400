/*
 * Connects React Navigation to the store and shows the app's routes. The store provides the
 * initial navigation state; after that, React Navigation reports its changes and `syncNavigation`
 * brings them into the store. The container renders first without a navigator, and the screens
 * follow once the back handler is registered.
 */
import { DefaultTheme, type NavigationAction, NavigationContainer } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { goBack, setNavigationContainer } from '@/Navigation/container';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { toReactNavigationState } from '@/Navigation/state';
import { getIosStatusBarOptions } from '@/Platform/Display/statusBar';
import { onBackButton } from '@/Platform/Input/backButton';
import { logError } from '@/Platform/log';
import { useDispatch, useStore } from '@/Store/hooks';
import { useTheme } from '@/Themes/ThemeContext';
import { routes } from './routes';
import { StackNavigator } from './StackNavigator';

export function AppNavigator() {
  const dispatch = useDispatch();
  const { getState } = useStore();
  // Read just once per mount, as React Navigation keeps its own state afterwards. The store
  // outlives the component, so a remount opens the same screens.
  const [initialState] = useState(() => toReactNavigationState(getState().navigation));
  const { name } = useTheme().theme;
  const syncStore = () => dispatch(NavigationActions.syncNavigation());
  // Handle the browser's back button. React Navigation only handles the back button of phones.
  useEffect(() => onBackButton(goBack), []);
  // Register the back handler before the screens mount: the newest handler is called first, so screens have priority.
  const [hasBackHandler, setHasBackHandler] = useState(false);
  // An update in a layout effect makes React render again before it paints, and React runs the
  // pending effect above before that render. The screens therefore mount after `goBack` is
  // registered, without an empty frame.
  useLayoutEffect(() => setHasBackHandler(true), []);
  return (
    <NavigationContainer
      ref={setNavigationContainer}
      initialState={initialState}
      onReady={syncStore}
      onStateChange={syncStore}
      onUnhandledAction={logMissingRoute}
      theme={useNavigatorTheme()}
      documentTitle={{ enabled: false }}
    >
      {hasBackHandler && (
        <StackNavigator
          routes={routes}
          options={{
            headerShown: false,
            presentation: 'transparentModal',
            animation: 'slide_from_bottom',
            ...getIosStatusBarOptions({ statusBarStyle: name === 'dark' ? 'light' : 'dark' }),
          }}
        />
      )}
    </NavigationContainer>
  );
}

/** Logs the name of a route that doesn't exist in this app. Servers can send such names. */
function logMissingRoute({ payload }: NavigationAction) {
  // Actions without a route name, such as going back on the first screen, aren't logged.
  if (payload && 'name' in payload)
    logError('navigating', `no feature declares the route ${payload.name}`);
}

/**
 * Puts the app's colors into React Navigation's default theme, which still provides the rest, such
 * as its fonts. The memo keeps the same object until the theme changes, so that users of the
 * navigation theme don't render again needlessly.
 */
function useNavigatorTheme() {
  const { name, colors } = useTheme().theme;
  return useMemo(
    () => ({
      ...DefaultTheme,
      dark: name === 'dark',
      colors: {
        ...DefaultTheme.colors,
        background: colors.background,
        card: colors.foreground,
        text: colors.primaryText,
        border: colors.divider,
      },
    }),
    [name, colors],
  );
}
