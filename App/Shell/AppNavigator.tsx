import { DefaultTheme, type NavigationAction, NavigationContainer } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { attachContainer, goBack } from '@/Navigation/container';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { toContainerState } from '@/Navigation/state';
import { statusBarOptions } from '@/Platform/Display/statusBar';
import { onBackButton } from '@/Platform/Input/backButton';
import { logError } from '@/Platform/log';
import { useDispatch, useStore } from '@/Store/hooks';
import { useTheme } from '@/Themes/ThemeContext';
import { routes } from './routes';
import { StackNavigator } from './StackNavigator';

/** All screens of the app. */
export function AppNavigator() {
  const dispatch = useDispatch();
  const { getState } = useStore();
  const [initialState] = useState(() => toContainerState(getState().navigation));
  const { name } = useTheme().theme;
  const syncStore = () => dispatch(NavigationActions.syncNavigation());
  // The library listens on phones alone.
  useEffect(() => onBackButton(goBack), []);
  // The newest listener is asked first: navigators that are drawn anew have to listen before their open screens.
  const [hasBackListener, setHasBackListener] = useState(false);
  useLayoutEffect(() => setHasBackListener(true), []);
  return (
    <NavigationContainer
      ref={attachContainer}
      initialState={initialState}
      onReady={syncStore}
      onStateChange={syncStore}
      onUnhandledAction={logMissingRoute}
      theme={useNavigatorTheme()}
      documentTitle={{ enabled: false }}
    >
      {hasBackListener && (
        <StackNavigator
          routes={routes}
          options={{
            headerShown: false,
            presentation: 'transparentModal',
            animation: 'slide_from_bottom',
            ...statusBarOptions({ statusBarStyle: name === 'dark' ? 'light' : 'dark' }),
          }}
        />
      )}
    </NavigationContainer>
  );
}

/** Servers may name a screen that this app doesn't have, and a feature may have left out its route. */
function logMissingRoute({ payload }: NavigationAction) {
  if (payload && 'name' in payload)
    logError('navigating', `no feature has a route ${payload.name}`);
}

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
