import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { StatusBar } from 'react-native';
import { errorBoundaryLayout } from '@/Components/ErrorBoundary';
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
import { screenOf } from './laterScreens';
import { needsArrow } from './needsArrow';
import { OverSheet } from './OverSheet';

const Stack = createStack();

const wayOut: ScreenOptions = {
  headerLeft: ({ tintColor }) => (
    <HeaderLeftButton
      label={t('screenReader.back')}
      iconSource={Images.icoBack}
      tintColor={tintColor}
      onPress={goBack}
    />
  ),
};

/** Starts with the first of these routes and puts the others on top of it. */
export function StackNavigator({ routes, options }: { routes: Routes; options?: ScreenOptions }) {
  const [router] = useState(() => createStackRouterOverride(routes));
  const { theme } = useTheme();
  // Titles are made from texts: they change with the language.
  useTranslate();
  return (
    <Stack.Navigator
      screenOptions={{
        headerTitleAlign: os === 'ios' ? 'center' : 'left',
        ...theme.style.navigationBarStyle,
        ...options,
      }}
      screenLayout={layout}
      UNSTABLE_router={router}
    >
      {Object.entries(routes).map(([name, route]) =>
        'stack' in route ? (
          <Stack.Screen key={name} name={name} options={{ headerShown: false, ...route.options }}>
            {() => (
              <>
                <StackNavigator routes={route.stack} />
                <OverSheet name={name} />
              </>
            )}
          </Stack.Screen>
        ) : (
          <Stack.Screen
            key={name}
            name={name}
            getComponent={route.screen ?? screenOf(name)}
            options={({ navigation, route: { key, params } }) => {
              const own = optionsOf(route, params);
              const isFirst = navigation.getState().routes[0]?.key === key;
              const isAlone = isFirst || options?.presentation !== undefined;
              return needsArrow(isAlone) ? { ...wayOut, ...own } : own;
            }}
          />
        ),
      )}
    </Stack.Navigator>
  );
}

type LayoutProps = { options: ScreenOptions; children: ReactNode };

const layout = ({ options: { headerStyle }, children }: LayoutProps) => (
  <>
    {headerStyle === ApplicationStyles.header.normal.headerStyle && <DarkClock />}
    {errorBoundaryLayout({ children })}
  </>
);

/** Android's letters above a light header, as long as its screen is in front. */
const DarkClock = () => useIsFocused() && <StatusBar barStyle="dark-content" />;

type Options = ScreenOptions | ((params: never) => ScreenOptions);

function optionsOf({ options = {} }: { options?: Options }, params: object = {}): ScreenOptions {
  // `navigate` only gives a route the params that belong to its name.
  const given = typeof options === 'function' ? options(params as never) : options;
  // Without a title the library shows the route's name.
  return { ...given, title: given.title ?? '' };
}
