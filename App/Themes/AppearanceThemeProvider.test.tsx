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
jest.mock('@/Platform/Display/systemDarkMode', () => ({
  __esModule: true,
  isNativeSystemDarkMode: true,
}));

const { browserDevice } = jest.requireActual('@/Platform/BrowserOnly/browserDevice.web');

const Choice = defineSlice({ key: 'choice', initial: false, resetOn: 'nothing' }, (on) => ({
  toggle: on(
    () => ({}),
    (isDark) => !isDark,
  ),
}));

const buildStyle = jest.fn(({ colors }) => ({ text: { color: colors.primaryText } }));
const styles = StyleFactory.createStyle(buildStyle);

function Sample() {
  const { theme, style } = useTheme(styles);
  return <Text style={style.text}>{theme.name}</Text>;
}

async function start() {
  const store = createAppStore({ slices: [Choice], sagas: [] });
  await render(
    <Provider store={store}>
      <AppearanceThemeProvider>
        <Sample />
      </AppearanceThemeProvider>
    </Provider>,
  );
  return store;
}

beforeAll(() =>
  darkModeSlot.fill({
    isDarkMode: (state) => (state as unknown as { choice: boolean }).choice,
    toggleDarkMode: Choice.Actions.toggle,
  }),
);

test('the app follows the system, and builds each style sheet once', async () => {
  const { dispatch } = await start();
  await act(() => dispatch(Choice.Actions.toggle()));
  expect(screen.getByText('light')).toHaveStyle({ color: '#1A1E28' });

  await act(() => browserDevice.setColorScheme('dark'));
  expect(screen.getByText('dark')).toHaveStyle({ color: '#FFFFFFE1' });

  await act(() => browserDevice.setColorScheme('light'));
  expect(screen.getByText('light')).toHaveStyle({ color: '#1A1E28' });
  expect(buildStyle).toHaveBeenCalledTimes(2);
});

test("where the system has no dark mode, the reader's choice counts", async () => {
  jest.replaceProperty(systemDarkMode, 'isNativeSystemDarkMode', false);
  const { dispatch } = await start();
  await act(() => browserDevice.setColorScheme('dark'));
  expect(screen.getByText('light')).toBeOnTheScreen();
  await act(() => dispatch(Choice.Actions.toggle()));
  expect(screen.getByText('dark')).toBeOnTheScreen();
});
