/*
 * Tests how the provider chooses between the system color scheme and the user setting. The real
 * provider, theme context and style factory run against a small store, while the browser version
 * of the color scheme module lets a test change the system scheme. `Sample` shows the theme name
 * and text color, which the tests check after each change.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import * as systemDarkMode from '@/Platform/Display/systemDarkMode';
import { createAppStore } from '@/Store/createAppStore';
import { defineSlice } from '@/Store/slice';
import { AppearanceThemeProvider } from './AppearanceThemeProvider';
import { darkModeSlot } from './darkModeSlot';
import { StyleFactory } from './StyleFactory';
import { useTheme } from './ThemeContext';

jest.mock('@/Platform/Display/colorScheme', () =>
  jest.requireActual('@/Platform/Display/colorScheme.web'),
);
// `__esModule` makes the namespace import below return this same object, so `jest.replaceProperty`
// also affects the provider.
jest.mock('@/Platform/Display/systemDarkMode', () => ({
  __esModule: true,
  isNativeSystemDarkMode: true,
}));

const { browserDevice } = jest.requireActual('@/Platform/BrowserOnly/browserDevice.web');

const DarkMode = defineSlice({ key: 'darkMode', initial: false, resetOn: 'nothing' }, (on) => ({
  toggle: on(
    () => ({}),
    (isDark) => !isDark,
  ),
}));

const createStyle = jest.fn(({ colors }) => ({ text: { color: colors.primaryText } }));
/**
 * Created once for the whole file, so its cached style sheets outlive a single test.
 */
const styles = StyleFactory.createStyle(createStyle);

function Sample() {
  const { theme, style } = useTheme(styles);
  return <Text style={style.text}>{theme.name}</Text>;
}

async function start() {
  const store = createAppStore({ slices: [DarkMode], sagas: [] });
  await render(
    <Provider store={store}>
      <AppearanceThemeProvider>
        <Sample />
      </AppearanceThemeProvider>
    </Provider>,
  );
  return store;
}

// The provider reads the slot while it renders, so the slot is filled before the first `start()`.
beforeAll(() =>
  darkModeSlot.fill({
    isDarkMode: (state) => (state as unknown as { darkMode: boolean }).darkMode,
    toggleDarkMode: DarkMode.Actions.toggle,
  }),
);

test('the theme follows the system, and each style sheet is created once', async () => {
  const { dispatch } = await start();
  // The user setting is now dark, but the theme must stay light because the system decides.
  await act(() => dispatch(DarkMode.Actions.toggle()));
  expect(screen.getByText('light')).toHaveStyle({ color: '#1A1E28' });

  await act(() => browserDevice.setColorScheme('dark'));
  expect(screen.getByText('dark')).toHaveStyle({ color: '#FFFFFFE1' });

  await act(() => browserDevice.setColorScheme('light'));
  expect(screen.getByText('light')).toHaveStyle({ color: '#1A1E28' });
  // The theme went from light to dark and back, but the second light theme reuses its cached
  // sheet.
  expect(createStyle).toHaveBeenCalledTimes(2);
});

test('without a system dark mode, the theme follows the user setting', async () => {
  // Must come before `start()`, because the provider reads the flag during render.
  jest.replaceProperty(systemDarkMode, 'isNativeSystemDarkMode', false);
  const { dispatch } = await start();
  await act(() => browserDevice.setColorScheme('dark'));
  expect(screen.getByText('light')).toBeOnTheScreen();
  await act(() => dispatch(DarkMode.Actions.toggle()));
  expect(screen.getByText('dark')).toBeOnTheScreen();
});
